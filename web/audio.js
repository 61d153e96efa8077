// Plays the game's sounds (src/Platform/Audio.h). The browser keeps silent until the player has touched
// the page; time stands still until then, and while the page is hidden.
//
// Long sounds are unpacked only while a source holds them: a minute takes 15 MB.
const RATE = 32_000;  // of unpacked sounds: all that is in them, in two thirds of the memory
const LONG = 250_000;  // bytes of a file
const SPARE = 0.1;  // seconds that unpacking may have added before a sound
const SOFTLY = 0.015;  // seconds in which a sound begins and ends, so that it never clicks

// The phone's sound is opened later: a browser that has just been started takes a tenth of a second and more over it, and
// the page stands still.
export function prepareAudio() {
  let context = null;
  const decoder = new OfflineAudioContext(1, 1, RATE);
  const clips = [null], sources = new Map();

  // Silence, too, keeps the phone's sound at work: who plays without any soon gives it a rest.
  const SILENT = 10_000;
  let sounding = 0, silence, rests = false;
  function rest() {
    clearTimeout(silence);
    if (!sounding) silence = setTimeout(() => { rests = true; context.suspend().catch(() => {}); }, SILENT);
  }
  const wake = () => {
    if (!context) return;
    if ((rests || context.state !== 'running') && !document.hidden) context.resume().then(() => { rests = false; }, () => {});
    rest();
  };
  for (const touch of ['pointerdown', 'pointerup', 'touchend', 'keydown', 'click'])
    addEventListener(touch, wake, { capture: true, passive: true });
  document.addEventListener('visibilitychange', () => (document.hidden ? context?.suspend().catch(() => {}) : wake()));

  async function unpack(clip) {
    if (clip.buffer || clip.loading) return;
    clip.loading = true;
    try {
      const response = await fetch(clip.file);
      if (!response.ok) throw new Error(response.status);
      clip.buffer = await decoder.decodeAudioData(await response.arrayBuffer());
    } catch (error) {
      console.warn('[Audio]', clip.file, error);  // the next one who takes it tries again
    }
    clip.loading = false;
    letGo(clip);
  }
  const isHeld = (clip) => [...sources.values()].some((source) => source.clip === clip);
  function letGo(clip) {
    if (clip?.long && !isHeld(clip)) clip.buffer = null;
  }

  function sourceOf(number) {
    if (!sources.has(number)) sources.set(number, { volume: 1, output: null, clip: null, playing: null, over: new Set() });
    return sources.get(number);
  }
  function outputOf(source) {
    if (!source.output) {
      source.output = context.createGain();
      source.output.gain.value = source.volume;
      source.output.connect(context.destination);
    }
    return source.output;
  }

  function play(source, buffer, from, loops, scale) {
    const node = context.createBufferSource(), level = context.createGain();
    node.buffer = buffer;
    node.loop = loops;
    // A loop is as many whole seconds as there are; what is more is its start again (tools/synth).
    node.loopStart = SPARE;
    node.loopEnd = SPARE + Math.floor(buffer.duration);
    level.gain.value = scale;
    node.connect(level).connect(outputOf(source));
    ++sounding;
    node.addEventListener('ended', () => { --sounding; rest(); });
    if (rests) wake();
    node.start(0, from);
    return { node, level };
  }
  function stop({ node, level }) {
    const now = context.currentTime;
    level.gain.setTargetAtTime(0, now, SOFTLY / 3);
    node.stop(now + SOFTLY * 2);
  }

  return {
    files: {},  // that ship with the game, and their sizes
    open() { context = new AudioContext(); },
    close: () => context?.close(),
    now: () => context.currentTime,
    load(resource) {
      const file = `${resource}.mp3`;
      if (!this.files[file]) return 0;
      const clip = { file, long: this.files[file] > LONG, buffer: null, loading: false };
      if (!clip.long) unpack(clip);
      return clips.push(clip) - 1;
    },
    make(channels, rate, samples) {
      const buffer = new AudioBuffer({ numberOfChannels: channels, length: samples.length / channels, sampleRate: rate });
      for (let channel = 0; channel < channels; ++channel) {
        const own = buffer.getChannelData(channel);
        for (let i = 0; i < own.length; ++i) own[i] = samples[i * channels + channel];
      }
      return clips.push({ buffer }) - 1;
    },
    forget(clip) { clips[clip] = null; },
    // What the game starts waits until it can sound.
    lengthOf: (clip) => (!context || clips[clip].loading ? -1 : clips[clip].buffer?.duration || 0),

    take(number, clip) {
      const source = sourceOf(number), before = source.clip;
      source.clip = clips[clip];
      if (source.clip) unpack(source.clip);
      letGo(before);
    },
    setVolume(number, volume) {
      const source = sourceOf(number);
      source.volume = volume;
      source.output?.gain.setTargetAtTime(volume, context.currentTime, SOFTLY / 3);
    },
    start(number, from, loops) {
      const source = sourceOf(number);
      if (source.clip?.buffer) source.playing = play(source, source.clip.buffer, from, Boolean(loops), 1);
    },
    end(number) {
      const source = sourceOf(number);
      if (source.playing) stop(source.playing);
      source.playing = null;
    },
    playOnce(number, clip, scale) {
      const source = sourceOf(number), { buffer } = clips[clip];
      if (!context || !buffer || !rests && context.state !== 'running' && !navigator.userActivation?.isActive) return;
      const sound = play(source, buffer, 0, false, scale);
      source.over.add(sound);
      sound.node.onended = () => source.over.delete(sound);
    },
    silence(number) {
      const source = sourceOf(number);
      this.end(number);
      source.over.forEach(stop);
      source.over.clear();
    },
  };
}

// Keepsakes as pages show them.
#pragma once

class Element;
enum class Memento;

Element& AddKeepsake(Element& parent, Memento memento);  // its picture

#include "Records/SaveData.h"

template const Reflect::RecordType& Reflect::RecordTypeOf<PlayerState>();
template const Reflect::RecordType& Reflect::RecordTypeOf<CareerState>();
template const Reflect::RecordType& Reflect::RecordTypeOf<WorldState>();
template const Reflect::RecordType& Reflect::RecordTypeOf<NationalState>();
template const Reflect::RecordType& Reflect::RecordTypeOf<SaveData>();

PlayerState::~PlayerState() = default;
CareerState::~CareerState() = default;
SaveData::~SaveData() = default;
SaveData& SaveData::operator=(const SaveData& other) = default;

std::unique_ptr<SaveData> CopyOf(const SaveData& data) {
    return std::make_unique<SaveData>(data);
}
std::unique_ptr<CareerState> CopyOf(const CareerState& career) {
    return std::make_unique<CareerState>(career);
}

// What he would sign, beside what binds him now.
#pragma once

class Element;
struct Career;
struct ContractOffer;

void AddAgreement(Element& body, const Career& career, const ContractOffer& offer);

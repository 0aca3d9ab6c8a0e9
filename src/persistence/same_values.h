#pragma once

class TypeDescription;

// Whether two values of a type would be written alike. It need not have an operator==, and one that
// leaves something out is not asked.
bool AreSame(const TypeDescription& type, const void* one, const void* other);

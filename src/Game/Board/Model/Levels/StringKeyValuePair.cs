/*
 * Holds two strings as one value, equal when both strings are equal.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Levels;

[Designer]
public record struct StringKeyValuePair(string Key, string Value);

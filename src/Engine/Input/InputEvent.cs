/*
 * Carries one input report, whose Kind decides which fields count; Point also holds wheel notches.
 */
using System.Numerics;

namespace Tallbrook.Engine.Input;

internal readonly record struct InputEvent(InputEventKind Kind, Vector2 Point = default, Key Key = Key.None, string? Text = null);

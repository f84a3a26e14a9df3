using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>The parts of an icon with a text.</summary>
public sealed record Pill(RectTransform Rect, UiImage Icon, UiText Text, UiImage? Plus = null, CounterText? Counter = null);

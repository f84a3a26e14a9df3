using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>A place for one goal in the row above the board.</summary>
public sealed record GoalSlot(Transform Node, UiImage Icon, UiText Counter, UiImage Checkmark);

using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Specials;

/// <summary>Whether the ball has fired; it does so once.</summary>
public record struct LightBallData(bool IsUsed) : IComponentData;

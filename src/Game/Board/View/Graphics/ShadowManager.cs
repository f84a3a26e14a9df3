using JetBrains.Annotations;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>Where a game mode would give graphics shadows of its own. Those of the board are drawn by their controllers.</summary>
public sealed class ShadowManager : GameSystem<ShadowManager>
{
    [PublicAPI]
    public void AddShadow(GraphicHandle handle)
    {
    }
}

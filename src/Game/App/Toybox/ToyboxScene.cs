using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>What one sees and plays as long as there are no levels.</summary>
internal static class ToyboxScene
{
    private const float CellsAcross = 9.66f;

    /// <summary>The board lies a little above the middle, so that more of the water shows below it.</summary>
    private const float Middle = -0.58f;

    public static void Build()
    {
        ViewCamera.Add(CellsAcross, Middle);
        TownView town = new SceneObject("Town").AddComponent<TownView>();
        town.Transform.Position = new(0f, Middle + 0.16f, 0f);
        ToyGame.Add(ToyBoard.Add(), town);
    }
}

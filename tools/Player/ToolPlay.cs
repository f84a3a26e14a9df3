using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>What a player without a plan does with power-ups and boosters.</summary>
internal static class ToolPlay
{
    private const int Stock = 3;
    private const double TakeShare = 0.12;
    private const double PutBackShare = 0.2;

    /// <summary>Gives him some of each, and chooses boosters for the next level.</summary>
    public static void Equip(Random random)
    {
        AssetStore assets = EngineHost.Current.Assets;
        foreach (PowerUpDefinition powerUp in assets.Get<PowerUpManager>("systems/PowerUpManager").Definitions)
            powerUp.SetOwnedCount(Stock);
        foreach (PreLevelBoosterDefinition booster in assets.GetAll<PreLevelBoosterDefinition>("boosters"))
        {
            booster.OwnedCount.Value = Stock;
            booster.EnabledForSession = random.Next(3) == 0;
        }
    }

    /// <summary>Goes on with the power-up that he holds, or takes one up now and then.</summary>
    /// <returns>Null if he would rather move.</returns>
    public static Gesture? Choose(GameSession session, Random random)
    {
        PowerUpManager manager = session.GetSystem<PowerUpManager>()!;
        IDependencyContainer scene = session.SceneDependencyContainer;
        int index = random.Next(manager.Definitions.Count);
        Button barButton = scene.Resolve<PowerUpView>().Elements[index].Button;
        return manager.ActivePowerUp switch
        {
            null => random.NextDouble() < TakeShare && manager.Definitions[index].IsAvailable ? Tap(barButton) : null,
            _ when random.NextDouble() < PutBackShare && manager.Definitions[index].IsAvailable => Tap(barButton),
            PowerUp_Zeplin => Tap(scene.Resolve<ZeplinPowerUpView>().UseButton),
            PowerUp_Cauldron => Tap(scene.Resolve<CauldronPowerUpView>().UseButton),
            _ => Tap(session.BoardManager.ToCoord(random.Next(session.Level.SlotCount))),
        };
    }

    /// <summary>Buttons lie in the plane of the board and are larger than a cell.</summary>
    public static Gesture Tap(Button button) =>
        Tap(new Vector2Int((int)MathF.Round(button.Transform.Position.X), (int)MathF.Round(button.Transform.Position.Y)));

    public static Gesture Tap(Vector2Int cell) => new(cell, cell);
}

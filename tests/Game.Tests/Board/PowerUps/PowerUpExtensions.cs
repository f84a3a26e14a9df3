using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.View;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Game.Tests.Board;

/// <summary>Uses the bar of a test board with the pointer.</summary>
internal static class PowerUpExtensions
{
    public static PowerUpManager Tools(this TestBoard board) => board.Session.GetSystem<PowerUpManager>()!;

    public static PowerUpUIElement Element(this TestBoard board, int index) => BoardScene.Container.Resolve<PowerUpView>().Elements[index];

    /// <summary>Starts the level again with the bar of a gallery page.</summary>
    public static void UseMode(this TestBoard board, string mode)
    {
        board.Runner.GameModes = [board.Host.Assets.Get<GameModeAsset>("gallery_modes/" + mode)];
        board.Restart();
    }

    public static void Restart(this TestBoard board) => board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);

    /// <summary>Lets the bar slide in, and clicks a button of which the player owns so many.</summary>
    public static void Take(this TestBoard board, int index, int owned = 2)
    {
        board.Step(40);
        board.Settle();
        board.Tools().SetPowerUpOwnedCount(index, owned);
        board.Click(board.Element(index).Button);
    }

    public static void Click(this TestBoard board, Button button)
    {
        Vector2 pixel = CameraTag.Get("Board", search: false)!.Camera!.WorldToPixel(button.Transform.Position);
        board.Host.Input.PressPointer(pixel);
        board.Step(2);
        board.Host.Input.ReleasePointer(pixel);
        board.Step(2);
    }

    /// <summary>Sets the power-up that is held to work: by its button, or on the cell and the one at the bottom left.</summary>
    public static void Use(this TestBoard board, (int X, int Y) cell)
    {
        PowerUpDefinition? held = board.Tools().ActivePowerUp;
        if (held is PowerUp_Zeplin)
            board.Click(BoardScene.Container.Resolve<ZeplinPowerUpView>().UseButton);
        else if (held is PowerUp_Cauldron)
            board.Click(BoardScene.Container.Resolve<CauldronPowerUpView>().UseButton);
        else
            board.Tap(cell);
        if (held is PowerUp_Swap)
            board.Tap((0, 0));
    }
}

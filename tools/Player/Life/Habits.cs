using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Economy;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Player;

/// <summary>
/// What a sensible player does with whatever is in front of him: he plays, takes what he is given, builds what he can afford and
/// closes the rest. A screen that he doesn't know needs no rule here, as long as its buttons lead out of it.
/// </summary>
internal sealed class Habits(GamePlayer player, Random random)
{
    private const double RetryShare = 0.6;
    private const double BadDayRetryShare = 0.8;

    /// <summary>For each move on a bad day.</summary>
    private const double GiveUpShare = 0.03;

    private static readonly string[] s_gifts = ["Claim", "Collect"];

    /// <summary>Their buttons are there all through a level.</summary>
    private static readonly string[] s_besideBoard = ["Hud", "Settings"];

    private readonly GoodPlay m_goodPlay = new();
    private readonly PoorPlay m_poorPlay = new();
    private Button[] m_lastButtons = [];

    /// <summary>Then he plays badly, buys no moves, gives up now and then, and tries until his lives are gone.</summary>
    public bool HasBadDay { get; set; }

    /// <summary>Then he takes the main button as often as the X, and builds nothing.</summary>
    public bool IsLazy { get; init; }

    /// <summary>Otherwise he declines a level that is offered to him.</summary>
    public bool WantsToPlay { get; set; }

    /// <summary>Whether he has a life to play with.</summary>
    public static bool CanPlay => UserInventory.Default.Lives > 0;

    /// <summary>The building that he would work on next, if he has the tickets. Ruins come first.</summary>
    public static Building? FindWork()
    {
        if (!UpgradeProgressButton.IsPassedTutorialLevel || !DI.TryResolve(out BuildingManager? town))
            return null;
        return Screen.Find<Building>().Where(building => town!.GetBuilding(building.Details.Order) == building)
            .Where(building => town!.HasDemolishedBuilding() ? building.RepairActivity.CanExecute() : building.UpgradeActivity.CanExecute())
            .MinBy(static building => building.UpgradeActivity.GetUpgradePrice());
    }

    /// <summary>Does one thing, or nothing if there is only to wait.</summary>
    public void Act()
    {
        if (GameSession.Current is { IsInitialized: true, IsActive: true } session && !Screen.OpenStates.Any() && TryPlay(session))
            return;
        ScreenButton[] buttons = [.. Screen.Buttons];
        // A screen that is coming in doesn't offer all its buttons at once.
        bool isSteady = buttons.Select(static button => button.Button).SequenceEqual(m_lastButtons);
        m_lastButtons = [.. buttons.Select(static button => button.Button)];
        if (buttons.Length == 0)
            player.Click(player.Host.View.Size / 2f);
        else if (isSteady && Choose(buttons) is { } button)
            player.Click(button.Pixel);
    }

    private static ScreenButton? Find(ScreenButton[] buttons, Func<ScreenButton, bool> isWanted) =>
        buttons.Where(isWanted).Cast<ScreenButton?>().FirstOrDefault();

    private static ScreenButton? Find(ScreenButton[] buttons, string screen, string name) => Find(buttons, b => b.Screen == screen && b.Name == name);

    private static ScreenButton? FindCard(ScreenButton[] buttons, Building? building)
    {
        if (building is null)
            return null;
        int index = Array.IndexOf(DI.Resolve<BuildingManager>().City!.Buildings, building.Details);
        return Find(buttons, button => button.Button == DI.Resolve<UpgradeProgressView>().BuildingInteractionButtons[index].Button);
    }

    private static bool CanAfford(ScreenButton offer) =>
        int.TryParse(((SoundingButton)offer.Button).Label!.Text, out int price) && price <= UserInventory.Default.Gold;

    private static bool IsActionOfPopup(ScreenButton button) => Screen.Find<Popup>().Exists(popup => popup.ActionButton == button.Button);

    /// <returns>False if something lies over the board.</returns>
    private bool TryPlay(GameSession session)
    {
        if (TutorialPlay.Leads(session, out Gesture? asked))
            asked?.Make(1, player.Step);
        else if (session.CompletionManager.AreGoalsDone)
            player.Click(player.Host.View.Size / 2f);
        else if (session.GetSystem<PowerUpManager>()!.ActivePowerUp is not null)
            ToolPlay.Choose(session, random)?.Make(1, player.Step);
        else if (player.IsInLevel && HasBadDay && random.NextDouble() < GiveUpShare && Find([.. Screen.Buttons], "Settings", "gear") is { } gear)
            player.Click(gear.Pixel);
        else if (player.IsInLevel)
            (HasBadDay ? m_poorPlay.Choose(session, random) : m_goodPlay.Choose(session, random))?.Make(1, player.Step);
        else
            return session.InputManager.InputEnabled;
        return true;
    }

    private ScreenButton? Choose(ScreenButton[] buttons)
    {
        if (ScenePrefabManager.IsEnabled(GameScenes.Board) && Array.TrueForAll(buttons, static b => s_besideBoard.Contains(b.Screen)))
            return Find(buttons, "Settings", "leave") is null ? null : Find(buttons, "Settings", HasBadDay ? "leave" : "gear");
        return ChooseWhatHeWants(buttons)
            ?? Find(buttons, static button => s_gifts.Contains(button.Name))
            ?? (IsLazy && random.Next(2) == 0 ? Find(buttons, IsActionOfPopup) : null)
            ?? Find(buttons, static button => button.Button.AnswersEscape)
            ?? ChooseWayHome(buttons);
    }

    private ScreenButton? ChooseWhatHeWants(ScreenButton[] buttons)
    {
        if (Find(buttons, "AddMoves", "Buy") is { } moves && !HasBadDay && CanAfford(moves))
            return moves;
        if (Find(buttons, "TryAgain", "Try again") is { } retry && (CanPlay || HasBadDay) && random.NextDouble() < (HasBadDay ? BadDayRetryShare : RetryShare))
            return retry;
        if (Find(buttons, "PreLevel", "Play") is { } play && WantsToPlay && (CanPlay || random.Next(2) == 0))
            return play;
        if (WantsToPlay && Find(buttons, static button => button.Name == "Set sail") is { } league)
            return league;
        if (HasBadDay && Find(buttons, static button => button.Name is "Leave" or "Give up") is { } leave)
            return leave;
        if (Find(buttons, "NextOpponents", "Attack") is { } attack)
            return attack;
        if (Find(buttons, "News", "Revenge") is { } enemy && AttackManager.CanAttack())
            return AttackDataManager.Get().IsRevengeSelected() ? Find(buttons, "News", "Attack") : enemy;
        return !IsLazy && buttons.Any(static button => button.Screen == "Upgrade") ? FindCard(buttons, FindWork()) : null;
    }

    /// <summary>A tutorial leaves him no button but the one that it wants.</summary>
    private ScreenButton? ChooseWayHome(ScreenButton[] buttons) =>
        Find(buttons, "Navigation bar", "Shop") is null ? buttons[random.Next(buttons.Length)] : null;
}

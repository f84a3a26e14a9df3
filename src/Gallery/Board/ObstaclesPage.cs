using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Gallery;

/// <summary>Obstacles at every level, on a board that is played. All are hit again and again until nothing is left of them.</summary>
internal sealed class ObstaclesPage : Component
{
    private const int Size = 8;
    
    /// <summary>Of what mailboxes post and stumps throw.</summary>
    private const int Supply = 6;
    private const float SecondsBetweenHits = 1.2f;

    private SessionRunner m_runner = null!;
    private (string Name, int X, int Y)[] m_obstacles = [];
    private int m_hitsPerChain;

    [GalleryPage("obstacles")]
    public static void Build() => Show(
        ("crate_3", 1, 6), ("crate_2", 2, 6), ("crate_1", 3, 6), ("cobweb_2", 5, 6), ("cobweb_1", 6, 6),
        ("wagon_3", 0, 3), ("wagon_2", 3, 3), ("wagon_1", 6, 3), ("cardboard_box", 3, 0));

    /// <summary>Makes a page with a board of 8 by 8 cells. There are goals for four kinds of obstacles.</summary>
    /// <param name="obstacles">Each with its lower left cell.</param>
    public static void Show(params (string Name, int X, int Y)[] obstacles) => Show(obstacles, int.MaxValue);

    /// <summary>For groups, which are to be seen half empty: only one item of each chain is hit at a time.</summary>
    public static void ShowOneByOne(params (string Name, int X, int Y)[] obstacles) => Show(obstacles, hitsPerChain: 1);

    protected override void OnCreated() => PlayAsync().Forget();

    private static void Show((string Name, int X, int Y)[] obstacles, int hitsPerChain)
    {
        SessionRunner runner = BoardStage.Build();
        new SceneObject("Obstacles").AddComponent<ObstaclesPage>(page =>
        {
            page.m_runner = runner;
            page.m_obstacles = obstacles;
            page.m_hitsPerChain = hitsPerChain;
        });
    }

    private LevelV2 MakeLevel()
    {
        LevelV2 level = SpecialsPage.MakeLevel("Obstacles", Size);
        // Nobody reaches it, so the level goes on without obstacles.
        level.Goals!.Add(new LevelGoalV2(EngineHost.Current.Assets.Get<ItemChain>("items/chains/red").Guid, Count: 999, GoalFlags.None));
        foreach ((string name, int x, int y) in m_obstacles)
        {
            ItemTemplate template = EngineHost.Current.Assets.Get<ItemTemplate>("items/obstacles/" + name);
            if ((template.CollisionLayers & CollisionLayer.Default) != 0)
                level.Items!.RemoveAll(entry => entry.IsGroup && Covers(template, (entry.Slot % Size) - x, (entry.Slot / Size) - y));
            level.Items!.Add(new LevelItemEntry(template.Guid, IsGroup: false, x + (y * Size), template.Layer));
            if (FindSuppliedChain(template) is { } chain && !level.Goals.Exists(goal => goal.ChainId == chain))
                level.Goals.Add(new LevelGoalV2(chain, Supply, GoalFlags.None));
        }

        return level;
    }

    private static ChainId? FindSuppliedChain(ItemTemplate template) =>
        template.TryGetComponent<MailBox>(out MailBox? mailBox) ? mailBox.GoalChain
        : template.TryGetComponent<MushroomThrowerObstacle>(out MushroomThrowerObstacle? thrower) ? (ChainId?)thrower.ChainId
        : null;

    /// <summary>The topmost one, unless it is a stump that has closed.</summary>
    private static Item FindObstacle(GameSession session, int slot) =>
        session.BoardManager.GetSlotItems(slot).ToArray().LastOrDefault(static item => item.Flags.ContainsAny(BoardFlags.Obstacle)
            && !(item.Template.TryGetComponent<MushroomThrowerObstacle>(out _) && item.Flags.ContainsAny(BoardFlags.DisableBombDamageDestroy)));

    /// <summary>A bird is helped by a hit below it.</summary>
    private static void Hit(GameSession session, Item obstacle)
    {
        BombDamageDealer dealer = session.GetSystem<BombDamageDealer>()!;
        if (!obstacle.Template.TryGetComponent<ReachBottomDestroy>(out _))
            dealer.ApplyBombDamageToItem(obstacle, damage: 1, delayFallAfterDestroy: true);
        else if (obstacle.Address.Slot >= Size)
            dealer.ApplyBombDamageSingle(obstacle.Address.Slot - Size, damage: 1, delayFallAfterDestroy: true);
    }

    private static bool Covers(ItemTemplate template, int column, int row) =>
        (uint)column < (uint)template.Width && (uint)row < (uint)template.Height;

    private async Promise PlayAsync()
    {
        while (true)
        {
            m_runner.StartLevel(MakeLevel(), GameSessionTriggerType.PlayTest);
            GameSession session = m_runner.CurrentSession!;
            // The board slides in first.
            await Promise.Wait(SecondsBetweenHits);
            do
            {
                if (!await session.WaitAsync(SecondsBetweenHits))
                    return;
            }
            while (HitAll(session));
            if (!await session.WaitAsync(SecondsBetweenHits))
                return;
            m_runner.EndSession(quit: false, appQuit: false);
        }
    }

    /// <returns>Whether there was anything left to hit.</returns>
    private bool HitAll(GameSession session)
    {
        List<Item> obstacles = [];
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
        {
            if (FindObstacle(session, slot) is { IsValid: true } item && item.Address.Slot == slot)
                obstacles.Add(item);
        }

        IEnumerable<Item> targets = obstacles
            .Where(static item => !item.Flags.ContainsAny(BoardFlags.DisableReceiveBombDamage))
            .GroupBy(static item => item.Chain)
            .SelectMany(chain => chain.Take(m_hitsPerChain));
        foreach (Item obstacle in targets.Where(static item => item.IsValid))
            Hit(session, obstacle);
        // Some kinds change after each move.
        session.MoveCounter.UseMove();
        return obstacles.Count > 0;
    }
}

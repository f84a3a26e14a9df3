/*
 * Plays rounds of special pieces on a board of 9 by 9 cells, and offers MakeLevel, which other
 * gallery pages use for their own boards. Build starts the level, then adds a component that
 * receives the running session and the rounds. OnCreated starts PlayAsync, which waits until the
 * board is ready, places the pieces of a round, pauses, fires them and moves on, starting over
 * after the last round. One session serves all rounds, and the loop ends when the wait for a ready
 * board returns false.
 */
using Tallbrook.App;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Gallery;

/// <summary>Special pieces that go off again and again, alone, in pairs and in chains, on a board that is played.</summary>
internal sealed class SpecialsPage : Component
{
    private const int Size = 9;
    private const float SecondsBeforeFire = 0.8f;
    private const float SecondsBetweenRounds = 2.2f;

    private static readonly string[] s_colors = ["red", "blue", "green", "yellow", "pink"];

    /// <summary>The first piece of each round is fired, or swiped onto the second one if the two act together.</summary>
    private static readonly (string Piece, int X, int Y)[][] s_singles =
    [
        [("light_ball", 4, 4)],
        [("propeller", 4, 4)],
        [("rocket_horizontal", 4, 4)],
        [("rocket_vertical", 4, 4)],
        [("tnt", 4, 4)],
        [("rocket_horizontal", 1, 2), ("rocket_vertical", 4, 2), ("tnt", 7, 2), ("tnt", 4, 6)],
    ];

    /// <inheritdoc cref="s_singles"/>
    private static readonly (string Piece, int X, int Y)[][] s_pairs =
    [
        [("tnt", 3, 4), ("tnt", 4, 4)],
        [("rocket_horizontal", 3, 4), ("rocket_vertical", 4, 4)],
        [("tnt", 3, 4), ("rocket_horizontal", 4, 4)],
        [("propeller", 3, 4), ("propeller", 4, 4)],
        [("propeller", 3, 4), ("tnt", 4, 4)],
        [("rocket_vertical", 4, 5), ("propeller", 4, 4)],
        [("light_ball", 3, 4), ("rocket_vertical", 4, 4)],
        [("propeller", 3, 4), ("light_ball", 4, 4)],
        [("light_ball", 3, 4), ("tnt", 4, 4)],
        [("light_ball", 3, 4), ("light_ball", 4, 4)],
    ];

    private (string Piece, int X, int Y)[][] m_rounds = [];
    private GameSession m_session = null!;

    [GalleryPage("specials")]
    public static void BuildSingles() => Build(s_singles);

    [GalleryPage("combos")]
    public static void BuildPairs() => Build(s_pairs);

    /// <summary>A square full of random colours that never runs out of them.</summary>
    public static LevelV2 MakeLevel(string name, int size)
    {
        // The five colours have equal weights. They form the single tile group, which the spawn
        // tile and the starting items refer to by id 0.
        WeightedItem[] colors = [.. s_colors.Select(static color => new WeightedItem(GetTemplate("colors/" + color).Guid, 1f))];
        SpawnEntry endless = new([new SpawnQueueItem(new Tile(IsGroup: true, Id: 0), Count: -1)]);
        // Entry n of Items belongs to slot n, and TutorialsPage relies on that when it overwrites
        // Items[slot]. Goals starts as an empty list for callers to fill or replace.
        return new LevelV2
        {
            Name = name, Width = size, Height = size, Moves = 99, Goals = [],
            Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, size * size)],
            Spawns = [.. Enumerable.Repeat(endless, size * size)],
            TileGroups = [new TileGroup { Items = [.. colors] }],
            Items = [.. Enumerable.Range(0, size * size).Select(static slot => new LevelItemEntry(0, IsGroup: true, slot, Layer.Default))],
        };
    }

    protected override void OnCreated() => PlayAsync().Forget();

    private static void Build((string Piece, int X, int Y)[][] rounds)
    {
        SessionRunner runner = BoardStage.Build();
        runner.StartLevel(MakeLevel("Specials", Size), GameSessionTriggerType.PlayTest);
        // PlayAsync uses the session as soon as OnCreated starts it, so both fields are set in
        // this callback and not after AddComponent returns.
        new SceneObject("Specials").AddComponent<SpecialsPage>(page => (page.m_session, page.m_rounds) = (runner.CurrentSession!, rounds));
    }

    private static ItemTemplate GetTemplate(string name) => EngineHost.Current.Assets.Get<ItemTemplate>("items/" + name);

    private async Promise PlayAsync()
    {
        // Needs at least one round. With the six single rounds, round 5 is followed by (5 + 1) % 6
        // = 0.
        for (int round = 0; ; round = (round + 1) % m_rounds.Length)
        {
            if (!await m_session.WaitUntilAsync(m_session, static session => session.StabilityManager.ReadyForAction))
                return;
            List<Item> items = [];
            // Slots count row by row, so the cell (4, 4) is slot 4 + 4 * 9 = 40.
            foreach ((string piece, int x, int y) in m_rounds[round])
                items.Add(Place(piece, x + (y * Size)));

            // Play goes on during the pause, so a piece may be gone by now. The round then passes
            // without firing, and the loop continues.
            if (await m_session.WaitAsync(SecondsBeforeFire) && items.TrueForAll(static item => item.IsValid))
                Fire(items);
            await Promise.Wait(SecondsBetweenRounds);
        }
    }

    /// <summary>
    /// Destroys whatever item holds the Default layer of the slot first, so that the new piece
    /// takes its place.
    /// </summary>
    private Item Place(string piece, int slot)
    {
        if (m_session.BoardManager.TryGetItem(slot, Layer.Default, out Item old))
            m_session.ItemManager.DestroyItem(old);
        return m_session.ItemManager.CreateItem(GetTemplate("specials/" + piece), new ItemAddress(slot, Layer.Default));
    }

    private void Fire(List<Item> items)
    {
        // A round of two is a swap, so its pieces have to be neighbours. The source goes in as a
        // slot and the target as column and row: for (3, 4) and (4, 4) that is slot 39, then 40 %
        // 9 = 4 and 40 / 9 = 4.
        if (items.Count == 2)
        {
            int target = items[1].Address.Slot;
            m_session.GetSystem<MatchManager>()!.Logic.TryExecuteSwap(items[0].Address.Slot, target % Size, target / Size);
            return;
        }

        // Otherwise the first piece alone is set off. In the round of four, it shares row 2 with
        // the vertical rocket and one tnt, and the other tnt stands in that rocket's column, 4.
        InteractItemCommand command = new(items[0], isInternal: false, intValue: null, delayed: false, fromIndex: -1, useMove: false);
        m_session.EventManager.SendToItem(ref command, items[0], sendToSlot: true);
    }
}

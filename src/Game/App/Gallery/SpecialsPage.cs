/*
 * Plays a demo on a real board: each round puts special pieces into fixed slots, waits, fires the
 * first and waits again. Build starts a level made in code and hands its session to the page,
 * whose PlayAsync goes through the rounds until that session is no longer current. Place and Fire
 * act through the session's own managers and events, as the board's rules need a live session.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.App.Gallery;

/// <summary>Special pieces that go off again and again, alone and in chains, on a board that is played.</summary>
internal sealed class SpecialsPage : Component
{
    private const int Size = 9;
    private const float SecondsBeforeFire = 0.8f;
    private const float SecondsBetweenRounds = 2.2f;

    private static readonly string[] s_colors = ["red", "blue", "green", "yellow", "pink"];

    /// <summary>The first piece of each round is fired.</summary>
    private static readonly (string Piece, int X, int Y)[][] s_rounds =
    [
        [("light_ball", 4, 4)],
        [("propeller", 4, 4)],
        [("rocket_horizontal", 4, 4)],
        [("rocket_vertical", 4, 4)],
        [("tnt", 4, 4)],
        [("rocket_horizontal", 1, 2), ("rocket_vertical", 4, 2), ("tnt", 7, 2), ("tnt", 4, 6)],
    ];

    private GameSession m_session = null!;

    public static void Build()
    {
        SessionRunner runner = BoardStage.Build();
        // Must come before the page is added, which takes the runner's current session.
        runner.StartLevel(MakeLevel(), GameSessionTriggerType.PlayTest);
        new SceneObject("Specials").AddComponent<SpecialsPage>(page => page.m_session = runner.CurrentSession!);
    }

    protected override void OnCreated() => PlayAsync().Forget();

    private static LevelV2 MakeLevel()
    {
        // Equal weights give each of the five colors the same chance.
        WeightedItem[] colors = [.. s_colors.Select(static color => new WeightedItem(GetTemplate("colors/" + color).Guid, 1f))];
        // One entry serves all 81 slots. It names tile group 0, as the starting items do, so both
        // draw from the same colors.
        SpawnEntry endless = new([new SpawnQueueItem(new Tile(IsGroup: true, Id: 0), Count: -1)]);
        return new LevelV2
        {
            Name = "Specials", Width = Size, Height = Size, Moves = 99, Goals = [],
            Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, Size * Size)],
            Spawns = [.. Enumerable.Repeat(endless, Size * Size)],
            TileGroups = [new TileGroup { Items = [.. colors] }],
            Items = [.. Enumerable.Range(0, Size * Size).Select(static slot => new LevelItemEntry(0, IsGroup: true, slot, Layer.Default))],
        };
    }

    private static ItemTemplate GetTemplate(string name) => EngineHost.Current.Assets.Get<ItemTemplate>("items/" + name);

    private async Promise PlayAsync()
    {
        // Starts over after the last round. In that one, the fired rocket at (1, 2) shares its row
        // with the pieces at x 4 and 7, and the piece at (4, 6) shares a column with the one at
        // (4, 2).
        for (int round = 0; ; round = (round + 1) % s_rounds.Length)
        {
            // Also ends when the session is replaced, since a session that is over might never be
            // ready again.
            await Promise.WaitUntil(() => !m_session.IsCurrent || m_session.StabilityManager.ReadyForAction);
            if (!m_session.IsCurrent)
                return;
            Item first = default;
            foreach ((string piece, int x, int y) in s_rounds[round])
            {
                // Slots count along the rows: (7, 2) is 7 + 2 * 9 = 25.
                Item item = Place(piece, x + (y * Size));
                // A default item isn't valid, so the first valid piece is taken and later ones
                // leave it alone.
                first = first.IsValid ? first : item;
            }

            await Promise.Wait(SecondsBeforeFire);
            // Checked again because the session or the piece may be gone after the wait.
            if (m_session.IsCurrent && first.IsValid)
                Fire(first);
            await Promise.Wait(SecondsBetweenRounds);
        }
    }

    private Item Place(string piece, int slot)
    {
        // Empties the layer of the slot first, so that the new piece doesn't share it with the old
        // one.
        if (m_session.BoardManager.TryGetItem(slot, Layer.Default, out Item old))
            m_session.ItemManager.DestroyItem(old);
        return m_session.ItemManager.CreateItem(GetTemplate("specials/" + piece), new ItemAddress(slot, Layer.Default));
    }

    private void Fire(Item item)
    {
        InteractItemCommand command = new(item, isInternal: false, intValue: null, delayed: false, fromIndex: -1, useMove: false);
        m_session.EventManager.SendToItem(ref command, item, sendToSlot: true);
    }
}

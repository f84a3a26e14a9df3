/*
 * Runs five kinds of item animation side by side on a real session, one kind to a row. Build
 * starts a level whose even rows are filled, and OnCreated gives each of these a label and a loop.
 * The loop walks along the columns and starts the row's method for each slot that still holds an
 * item, without waiting for it to end. The board can be played meanwhile, so items may vanish at
 * any wait; the loops stop when the session is no longer current.
 */
using System.Numerics;
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Gallery;

/// <summary>All that systems do to items, on a board that is played.</summary>
internal sealed class ItemsPage : Component
{
    /// <summary>
    /// With nine items a slot has its next turn after 9 * 0.12 + 1 = 2.08 seconds. Nothing waits
    /// for the animations, so one that takes longer would overlap with its own next start.
    /// </summary>
    private const float SecondsBetweenItems = 0.12f;
    private const float SecondsBetweenRounds = 1f;

    // Of the labels, in slots.
    private const float FontSize = 0.36f;
    /// <summary>
    /// Puts the label about one slot above its items, into the row that is left out.
    /// </summary>
    private const float LabelHeight = 1.02f;

    private static readonly string[] s_items =
    [
        "colors/red", "colors/blue", "colors/green", "colors/yellow", "colors/pink",
        "specials/rocket_horizontal", "specials/tnt", "specials/propeller", "specials/light_ball",
    ];

    private GameSession m_session = null!;

    private GraphicManager Graphics => m_session.GraphicManager;

    [GalleryPage("items")]
    public static void Build()
    {
        SessionRunner runner = BoardStage.Build();
        runner.StartLevel(MakeLevel(rowCount: 9), GameSessionTriggerType.PlayTest);
        // Handed over in the callback because OnCreated already needs the session.
        new SceneObject("Items").AddComponent<ItemsPage>(page => page.m_session = runner.CurrentSession!);
    }

    protected override void OnCreated()
    {
        // Row numbers must be even: the odd rows are disabled and hold no items to play with.
        AddRow(8, "Destroyed and made anew", ReplaceAsync);
        AddRow(6, "Moved and tilted", MoveAsync);
        AddRow(4, "Squashed", SquashAsync);
        AddRow(2, "Tinted", TintAsync);
        AddRow(0, "Brought to the front, glowing", ShowAsync);
    }

    /// <summary>Every other row is left out, which makes room for the labels and keeps the items where they are.</summary>
    private static LevelV2 MakeLevel(int rowCount)
    {
        LevelV2 level = new()
        {
            Name = "Items",
            Width = s_items.Length,
            Height = rowCount,
            Moves = 99,
            Shape = [],
            Items = [],
            Spawns = [],
            TileGroups = [],
            Goals = [],
        };
        // Shape and Spawns get one entry for each slot, in slot order, while Items names its slot
        // itself and has entries for enabled slots alone. Slot 13 is in row 1 and stays out; slot
        // 20 is in row 2, column 2, and gets the green item. As the column picks the template,
        // ReplaceAsync can find it again from the slot.
        for (int slot = 0; slot < level.SlotCount; slot++)
        {
            bool isEnabled = slot / level.Width % 2 == 0;
            level.Shape.Add(isEnabled ? LevelShapeEntry.Enabled : LevelShapeEntry.Disabled);
            level.Spawns.Add(default);
            if (isEnabled)
                level.Items.Add(new LevelItemEntry(GetTemplate(slot % level.Width).Guid, IsGroup: false, slot, Layer.Default));
        }

        return level;
    }

    private static ItemTemplate GetTemplate(int column) => EngineHost.Current.Assets.Get<ItemTemplate>("items/" + s_items[column]);

    private void AddRow(int row, string label, Func<int, Promise> play)
    {
        Vector3 place = new((s_items.Length - 1) / 2f, row + LabelHeight, 0f);
        m_session.GetSystem<TextGraphicController>()!.CreateGraphic(label, out GraphicHandle text, place, FontSize);
        Graphics.BringToFront(text);
        RepeatAsync(row, play).Forget();
    }

    private async Promise RepeatAsync(int row, Func<int, Promise> play)
    {
        while (m_session.IsCurrent)
        {
            // The session is asked before each column too, so that a level that ends in the middle
            // of a row is not touched again.
            for (int column = 0; column < s_items.Length && m_session.IsCurrent; column++)
            {
                // The player may have used the item up.
                int slot = column + (row * s_items.Length);
                if (m_session.BoardManager.TryGetItem(slot, Layer.Default, out _))
                    play(slot).Forget();
                // Waits for an empty slot as well, which keeps the rhythm of the row.
                await Promise.Wait(SecondsBetweenItems);
            }

            await Promise.Wait(SecondsBetweenRounds);
        }
    }

    /// <summary>
    /// The slot stays empty for half a second. The new item is made only if the wait reports true,
    /// and from the template of the column, so the row keeps its pattern.
    /// </summary>
    private async Promise ReplaceAsync(int slot)
    {
        m_session.ItemManager.DestroyItem(GetItem(slot));
        if (await m_session.WaitAsync(0.5f))
            m_session.ItemManager.CreateItem(GetTemplate(slot % s_items.Length), new ItemAddress(slot, Layer.Default));
    }

    private async Promise MoveAsync(int slot)
    {
        GraphicHandle handle = Graphics.GetOwnedHandle(GetItem(slot));
        Graphics.AnimateRotation(handle, -20f, 0.6f, JTEase.LoopBackQuad);
        // The move is an offset on top of the position rather than a new position. It has to be
        // removed when the tween is over, or each round would leave one more behind.
        TweenHandle tween = Graphics.AnimatePositionByOffset(handle, default, 0.3f * Vector3.UnitY, 0.6f, JTEase.LoopBackQuad, out OffsetHandle offset);
        await Graphics.WaitAndRemoveOffsetAsync(tween, Graphics.PositionOffset, offset);
    }

    private async Promise SquashAsync(int slot) =>
        await Graphics.AnimateSquashAndStretch(Graphics.GetOwnedHandle(GetItem(slot)), 0.3f, 6f * MathF.PI, 0.9f);

    private async Promise TintAsync(int slot)
    {
        GraphicHandle handle = Graphics.GetOwnedHandle(GetItem(slot));
        Graphics.AnimateColor(handle, new Color(1f, 1f, 1f, 0.4f), 0.8f, JTEase.LoopBackQuad);
        // Lies over the running colour animation for the first 0.4 of its 0.8 seconds, which shows
        // both working at once.
        OffsetHandle tint = Graphics.ColorOffset.Create(handle, new Color(0.5f, 0.6f, 1f));
        await Promise.Wait(0.4f);
        Graphics.ColorOffset.TryRemove(tint);
    }

    /// <summary>
    /// Keeps the item itself, since its slot may be empty or refilled after a wait. After each of
    /// the two waits the item is touched only if the wait reports true and the item is still valid.
    /// The sorting is reset last, so that the item stays in front of its neighbours until it has
    /// shrunk back.
    /// </summary>
    private async Promise ShowAsync(int slot)
    {
        Item item = GetItem(slot);
        GraphicHandle handle = Graphics.GetOwnedHandle(item);
        ItemGlowManager glows = m_session.GetSystem<ItemGlowManager>()!;
        Graphics.BringToFront(handle, orderInLayer: 2);
        glows.SetGlow(handle);
        if (!await m_session.WaitAsync(Graphics.AnimateScale(handle, new Vector2(1.6f), 0.3f, JTEase.OutBack)) || !item.IsValid)
            return;
        glows.RemoveGlow(handle);
        if (await m_session.WaitAsync(Graphics.AnimateScale(handle, Vector2.One, 0.3f, JTEase.OutQuad)) && item.IsValid)
            Graphics.ResetSorting(item);
    }

    /// <summary>
    /// Expects an item in the slot. The callers use it before their first await, in the same step
    /// in which RepeatAsync has found the item there.
    /// </summary>
    private Item GetItem(int slot) => m_session.BoardManager.GetItem(slot, Layer.Default);
}

/*
 * Lets a developer hold a slot during a level and replace its item with a chosen booster. OnUpdate
 * times the press, CacheLastSelectedSlot turns its position into a slot, and ShowItemSelection
 * opens the choices near the pointer and blocks the board's input. A chosen item comes back
 * through PlaceBooster, which hides the choices and edits the board. The block must be released
 * again, so hiding always goes through SetVisibility. CanShow, which the debug options set,
 * switches the whole press handling on or off.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>While it is allowed, a long press on a slot offers items to put there.</summary>
public sealed class AdminContentPopup : Popup, IEventHandler<SessionStartedEvent>
{
    [Designer]
    private ItemSet[] m_boosterSets =
    [
        new(BoardEditing.RocketH, "board/rocket_horizontal"), new(BoardEditing.RocketV, "board/rocket_vertical"),
        new(BoardEditing.Propeller, "board/propeller"),
        new(BoardEditing.Bomb, "board/tnt"), new(BoardEditing.Disco, "board/light_ball"),
    ];

    /// <summary>Seconds until a press opens the choices.</summary>
    [Designer(Min = 0)]
    private float m_holdDuration = 0.5f;

    /// <summary>How far below the pointer they are.</summary>
    [Designer]
    private float m_yOffset = 170f;

    private RectTransform m_boosterSetContainer = null!;
    private WrappingLayoutGroup m_gridLayout = null!;
    /// <summary>
    /// The time at which the press began, or positive infinity for a press that must not count as a
    /// long one.
    /// </summary>
    private double m_lastClickTime;
    /// <summary>
    /// The slot that PlaceBooster will edit, or -1 if the press hit none.
    /// </summary>
    private int m_lastSelectedSlot = -1;
    private bool m_isShowing;
    private Vector2 m_firstPressPosition;

    public static bool CanShow { get; set; }

    public static AdminContentPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.FullScreen(parent, "AdminContent");
        kit.Dim.SceneObject.SetActive(false);
        RectTransform container = kit.Body.AddWell(new Vector2(3.3f, 2.2f) * AdminContentSelectableItem.Size);
        WrappingLayoutGroup grid = container.SceneObject.AddComponent<WrappingLayoutGroup>(static g => g.Padding = new Padding(12f, 12f, 12f, 12f));
        // SetVisibility, which OnCreated calls, needs the container, so it is handed over in this
        // callback.
        return kit.Finish<AdminContentPopup>(popup =>
        {
            popup.m_boosterSetContainer = container;
            popup.m_gridLayout = grid;
        });
    }

    public void SetVisibility(bool visible)
    {
        // Input is released only if the choices were showing, which pairs each BlockInput of
        // ShowItemSelection with one release. Hiding twice does no harm.
        if (m_isShowing && !visible)
            GameSession.Current?.InputManager?.UnblockInput(this);
        m_isShowing = visible;
        m_boosterSetContainer.SceneObject.SetActive(visible);
    }

    public void CacheLastSelectedSlot()
    {
        // A press beside the board must not offer the slot of the press before.
        m_lastSelectedSlot = -1;
        // Uses the place where the press began, so a finger that drifts while holding still means
        // the first slot.
        if (GameSession.Current is not { } session || !session.BoardViewManager.ScreenPositionToSlot(m_firstPressPosition, out int slot))
            return;
        if (slot == -1 || session.BoardManager.GetSlotItems(slot).IsEmpty)
            SetVisibility(false);
        m_lastSelectedSlot = slot;
    }

    public void ShowItemSelection()
    {
        // OnUpdate calls this again and again while the press lasts. The check on m_isShowing
        // makes it open the choices and block the input only once.
        if (m_isShowing || m_lastSelectedSlot == -1 || GameSession.Current is not { } session)
            return;
        AddChoices(session);
        SetVisibility(true);
        // The same press may already have begun a drag or a match input. Both are cleared, so that
        // they don't carry on behind the choices.
        session.InputManager.ClearDraggedSlot();
        session.InputManager.BlockInput(this);
        session.GetSystem<MatchManager>()?.Input.ClearInput();

        // The pointer's share of the screen is turned into view units around the centre and then
        // kept inside the view. With a view of 1000 by 2000 and a box of 600 by 400, the room is
        // 200 by 800. A press at share (0.9, 0.5) gives (400, -170) with the default offset, which
        // is clamped to (200, -170).
        Vector2 share = EngineHost.Current.Input.PointerPosition / EngineHost.Current.View.Size;
        Vector2 view = SceneObject.RectTransform.Size;
        Vector2 room = (view - m_boosterSetContainer.Size) / 2f;
        m_boosterSetContainer.AnchoredPosition = Vector2.Clamp(((share - new Vector2(0.5f)) * view) - new Vector2(0f, m_yOffset), -room, room);
        // The horizontal side follows the pointer and the vertical one is opposite: a share of
        // (0.3, 0.2) gives TopLeft, and (0.3, 0.8) gives BottomLeft.
        m_gridLayout.Alignment = (share.X < 0.5f, share.Y < 0.5f) switch
        {
            (true, true) => Alignment.TopLeft,
            (false, true) => Alignment.TopRight,
            (true, false) => Alignment.BottomLeft,
            (false, false) => Alignment.BottomRight,
        };
    }

    public void PlaceBooster(ItemTemplate template)
    {
        SetVisibility(false);
        // Copied, so that the edit works on the slot as it was at the choice, even if the field
        // changes.
        int slot = m_lastSelectedSlot;
        BoardEditing.Edit(slot, session =>
        {
            // Removes the last of the slot's items. An empty slot doesn't match the pattern and
            // loses nothing.
            if (session.BoardManager.GetSlotItems(slot) is [.., Item top])
                session.ItemManager.DestroyItem(top);

            // Under a cover the layer may still be taken.
            ItemTemplate own = session.ItemDatabase.GetItemTemplate(template.Guid);
            // The template was looked up again by its Guid, because the choices are filled once
            // and may hold templates of an earlier session. Its own layer is freed here, since the
            // new item goes there.
            if (session.BoardManager.TryGetItem(slot, own.Layer, out Item covered))
                session.ItemManager.DestroyItem(covered);
            session.ItemManager.CreateItem(own, new ItemAddress(slot, own.Layer));
        });
    }

    /// <summary>
    /// A new level starts with the choices closed, even if they were open when the last one ended.
    /// </summary>
    public void OnEventReceived(ref SessionStartedEvent evt) => SetVisibility(false);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The flag is static and would otherwise carry over from an earlier popup.
        CanShow = false;
        SetVisibility(false);
        // Leaving the popup's state while the choices are open must release the input too.
        OnExit.Add(() => SetVisibility(false));
        this.Listen<SessionStartedEvent>();
    }

    protected override void OnUpdate()
    {
        InputState input = EngineHost.Current.Input;
        if (!CanShow || GameSession.Current is not { IsInitialized: true } session)
            return;
        double now = EngineHost.Current.Clock.Time;
        if (input.PointerWentDown)
        {
            // A press on a choice is no long press on the slot behind it, however long it lasts.
            bool isOnUi = UIExtensions.IsOverUIObject(input.PointerPosition);
            (m_firstPressPosition, m_lastClickTime) = (input.PointerPosition, isOnUi ? double.PositiveInfinity : now);
            // A press off the UI closes open choices. One on the UI leaves them open, so that a
            // choice can still be clicked.
            if (!isOnUi)
                SetVisibility(false);
        }

        // With 0.5 seconds, a press of exactly 0.5 still waits. For a press that began on the UI
        // the difference is negative infinity, so it never gets past this line.
        if (!input.PointerIsDown || now - m_lastClickTime <= m_holdDuration)
            return;
        // The slot has to be worked out before the board check, which reads it. This repeats on
        // each update while the press lasts.
        CacheLastSelectedSlot();
        if (BoardEditing.IsOnBoard(session, m_lastSelectedSlot))
            ShowItemSelection();
        else
            SetVisibility(false);
    }

    /// <summary>The items are known only once a level is played.</summary>
    private void AddChoices(GameSession session)
    {
        // Filled for the first session and reused afterwards, so the items aren't added twice.
        if (m_boosterSetContainer.Children.Count > 0)
            return;
        foreach ((int template, string display) in m_boosterSets)
        {
            // The last part of the sprite's path names the entry: "board/tnt" gives "tnt".
            AdminContentSelectableItem.Add(m_boosterSetContainer, Path.GetFileName(display))
                .Initialize(session.ItemDatabase.GetItemTemplate(template), EngineHost.Current.Assets.Get<Sprite>(display), this);
        }
    }
}

/// <summary>The id of an item's template, and the sprite that stands for it.</summary>
[Designer]
public record struct ItemSet(int Template, string Display);

/*
 * Drives one booster slot of the popup: its icon, lock, tick, count, plus sign and free-time tag.
 * Initialize must supply the definition before Activate, SetSelection or SetFree run, because they
 * dereference it. Changes of state end in UpdateCount, which redraws the whole slot from the
 * definition and the lock and gift flags. OnUpdate polls the definition for a changed count and
 * for free time running out. Confirm keeps the choice for the level, while RevertChanges clears it
 * and lets go of the definition.
 */
using System.Globalization;
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.PowerUps;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>A booster to choose before a level. The choice is kept in its definition, where the board finds it.</summary>
public sealed partial class PreLevelPopupBoosterUIElement : Component, IEventHandler<PreLevelBoosterPurchasedEvent>
{
    private const int SecondsPerHour = 3600;
    private const float WarningHeight = 0.5f;

    [Designer]
    private string m_warningText = "Unlocks at Level 5!";

    private bool m_showInfiniteTimer;
    /// <summary>
    /// The second last written to the tag; -1 matches no remaining time, so the next ShowTimeLeft
    /// writes its text.
    /// </summary>
    private int m_shownSeconds;
    /// <summary>
    /// The owned count at the last redraw, which OnUpdate compares with the current one.
    /// </summary>
    private int m_countedFrom;

    public PreLevelBoosterDefinition? Definition { get; private set; }

    public int Index { get; private set; }

    /// <summary>How many the player had when the popup opened.</summary>
    public int InitialCount { get; private set; }

    /// <summary>
    /// Without a definition the comparison with true fails, so an empty slot counts as not
    /// selected.
    /// </summary>
    public bool IsSelected => Definition?.EnabledForSession == true;

    public bool IsLocked { get; private set; }

    /// <summary>Whether the tutorial gives it.</summary>
    public bool IsGift { get; private set; }

    public void Initialize(PreLevelBoosterDefinition definition) => Definition = definition;

    /// <summary>A booster whose free time runs is chosen at once.</summary>
    public void Activate(int index)
    {
        PreLevelBoosterDefinition definition = Definition!;
        // The purchasable definition gets the same index, and OnEventReceived compares a
        // purchase's index with this one.
        Index = definition.PurchasableDefinition.Index = index;
        InitialCount = definition.OwnedCount.Value;
        LevelPopupParts.Fit(m_icon, definition.Icon, IconSize);
        // Both flags are cleared before SetSelection, whose redraw reads them.
        IsLocked = IsGift = false;
        SetSelection(definition.IsFree);
    }

    public void SetLocked(bool locked)
    {
        IsLocked = locked;
        UpdateCount();
    }

    public void SetSelection(bool selected)
    {
        Definition!.EnabledForSession = selected;
        UpdateCount();
    }

    public void SwitchSelection() => SetSelection(!IsSelected);

    /// <summary>The level begins with what is chosen now. Free time that runs out on the way there costs nothing.</summary>
    public void Confirm()
    {
        if (m_showInfiniteTimer && Definition is { IsFree: true } definition)
            definition.FreeForSession = true;
        // With the flag down, OnUpdate no longer watches the free time. If it ran out two seconds
        // after Confirm, the choice would otherwise be dropped.
        m_showInfiniteTimer = false;
    }

    /// <summary>Drops a choice that wasn't played.</summary>
    public void RevertChanges()
    {
        // The selection is cleared first because SetSelection needs the definition. A second call
        // does nothing.
        if (Definition is not null)
            SetSelection(false);
        Definition = null;
    }

    public void SetFree()
    {
        // A gift starts unselected, so the player has to tap it. OnButtonClicked then skips the
        // owned-count check.
        IsGift = Definition!.FreeForSession = true;
        SetSelection(false);
    }

    public void SetNotFree()
    {
        IsGift = false;
        UpdateCount();
    }

    /// <summary>Brings the whole look up to date.</summary>
    public void UpdateCount()
    {
        if (Definition is not { } definition)
            return;
        m_countedFrom = definition.OwnedCount.Value;
        int count = definition.IntermediateCount;
        bool isOpen = !IsLocked;
        bool isSelected = isOpen && IsSelected;
        m_showInfiniteTimer = isOpen && definition.IsFree;
        m_shownSeconds = -1;
        // Splits an open slot into two looks: the count or plus sign here, the tag otherwise. When
        // it costs one and isn't selected, a count of 0 shows the plus and a count of 3 shows the
        // number; once selected, both hide behind the tick.
        bool costsOne = isOpen && !IsGift && !m_showInfiniteTimer;
        m_lock.SetActive(IsLocked);
        m_icon.SceneObject.SetActive(isOpen);
        m_selectedBackground.SetActive(isSelected);
        m_tick.SetActive(isSelected);
        m_plus.SetActive(costsOne && !isSelected && count <= 0);
        m_countText.Transform.Parent!.SceneObject.SetActive(costsOne && !isSelected && count > 0);
        m_countText.Text = LevelPopupParts.Digits(count);
        // A gift keeps the word "Free"; for running free time, OnUpdate replaces it with the time
        // left.
        m_tagText.Transform.Parent!.SceneObject.SetActive(isOpen && !costsOne);
        (m_tagText.Text, m_tagText.FontSize) = ("Free", 40f);
    }

    /// <summary>
    /// The order of the cases matters: a locked slot only explains itself, and an unselected one
    /// with nothing owned offers a purchase instead of a selection. A selected gift or free booster
    /// matches no case, so a tap can't deselect it.
    /// </summary>
    public void OnButtonClicked()
    {
        if (IsLocked)
        {
            DI.Resolve<WarningTextCanvas>().PlayAboveScreens(Transform.Position + new Vector3(0f, WarningHeight, 0f), m_warningText);
        }
        else if (Definition is not { } definition)
        {
            Log.Warning("PreLevelPopupBoosterUIElement: Definition is null");
        }
        else if (!IsSelected && !IsGift && definition.OwnedCount.Value < 1)
        {
            EventManager.Global.SendEvent(new TryBuyPowerUpEvent(definition.PurchasableDefinition));
        }
        else if (!IsSelected || !(IsGift || definition.IsFree))
        {
            SwitchSelection();
            EventManager.Global.SendEvent(new PLBButtonClickedEvent());
        }
    }

    public void OnEventReceived(ref PreLevelBoosterPurchasedEvent evt)
    {
        // A finished purchase selects the booster at once, but only in the slot whose index it
        // carries.
        if (!IsLocked && Definition is not null && evt.Index == Index)
            SetSelection(true);
    }

    protected override void OnEnabled() => EventManager.Global.AddListener(this);

    protected override void OnDisabled() => EventManager.Global.RemoveListener(this);

    protected override void OnUpdate()
    {
        if (Definition is not { } definition)
            return;

        // A reward may land while the popup is up.
        if (definition.OwnedCount.Value != m_countedFrom)
            UpdateCount();
        if (!m_showInfiniteTimer)
            return;
        // When the free time ends, SetSelection also redraws, which lowers the timer flag and
        // brings back the count or plus sign.
        if (definition.IsFree)
            ShowTimeLeft((int)definition.FreeRemainingTimeSeconds);
        else
            SetSelection(false);
    }

    private void ShowTimeLeft(int seconds)
    {
        if (seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        (int hours, int rest) = Math.DivRem(seconds, SecondsPerHour);
        // Hours appear only when there are any, in a smaller font to fit. 3725 seconds split into
        // 1 hour and 125 seconds and give "01:02:05"; 125 seconds alone give "02:05".
        m_tagText.FontSize = hours > 0 ? 36f : 40f;
        m_tagText.Text = hours > 0
            ? string.Create(CultureInfo.InvariantCulture, $"{hours:00}:{rest / 60:00}:{rest % 60:00}")
            : string.Create(CultureInfo.InvariantCulture, $"{rest / 60:00}:{rest % 60:00}");
    }
}

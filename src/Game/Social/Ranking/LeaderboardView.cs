using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Social.Ranking;

/// <summary>The page of the leaderboard: the backend's last snapshot with the player merged in, whose row stays in sight.</summary>
public sealed partial class LeaderboardView :
    Component,
    IScrollGridSource,
    IEventHandler<UsernameChangedEvent>,
    IEventHandler<UserProgressionDataChangedEvent>
{
    private ScrollGrid m_grid = null!;
    private LeaderboardEntryView m_selfEntry = null!;
    private Transform m_selfEntryTopRef = null!;
    private Transform m_selfEntryBottomRef = null!;
    private Transform m_parent = null!;
    private SceneObject m_unlockInfoObject = null!;
    private SceneObject m_emptyInfoObject = null!;
    private LeaderboardFilterButton[] m_leaderboardFilterButtons = [];
    private UiText[] m_comingSoonTexts = [];
    private LeaderboardEntryView? m_placeHolderSelfEntryView;
    private bool m_awaitsSnapshot;

    public int LevelThreshold { get; set; } = 15;

    public bool IsLocked => UserInventory.Default.MaxReachedLevelValue < LevelThreshold;

    int IScrollGridSource.CellCount => m_leaderboardViewData?.Count ?? 0;

    float IScrollGridSource.CellHeight => LeaderboardEntryView.Height;

    private ScrollView Scroll => m_grid.Scroll;

    /// <param name="forceRefresh">Makes no difference: the rows are always built anew.</param>
    public async Promise SetEntriesAsync(bool forceRefresh)
    {
        await GetLeaderboardData(forceRefresh: true);
        m_emptyInfoObject.SetActive(!HasRows);
        if (!HasRows)
        {
            Log.Message("Failed to get leaderboard data, skipping...");
            return;
        }

        await Promise.Yield();
        if (!this.Exists())
            return;
        m_placeHolderSelfEntryView = null;
        Scroll.JumpTo(0f);
        m_grid.Initialize(this);
        OnScrolled(0f);
    }

    public void OnFilterChanged(LeaderboardFilter newFilter)
    {
        if (IsLocked || newFilter == m_currentFilter)
            return;
        Scroll.StopMovement();
        (m_previousFilter, m_currentFilter) = (m_currentFilter, newFilter);
        RefreshTabs();
        SetEntriesAsync(forceRefresh: true).Forget();
    }

    /// <summary>Lays the player's row over its hidden cell, or pins it to the edge behind which that lies.</summary>
    public void UpdateSelfEntry()
    {
        if (m_selfIndex < 0)
            return;
        (Vector3 top, Vector3 bottom) = (m_selfEntryTopRef.Position, m_selfEntryBottomRef.Position);
        if (m_placeHolderSelfEntryView is { SelfEntry: true, Transform.Position: var cell })
            m_selfEntry.Transform.Position = cell.Y > top.Y ? top : cell.Y < bottom.Y ? bottom : cell;
        else
            m_selfEntry.Transform.Position = m_grid.GetOffsetToShow(m_selfIndex) < 0f ? top : bottom;
    }

    public void OnEventReceived(ref UsernameChangedEvent evt) => SetEntriesAsync(forceRefresh: true).Forget();

    public void OnEventReceived(ref UserProgressionDataChangedEvent evt) => ApplyProgression(evt.LeaderboardViewData).Forget();

    ScrollGridCell IScrollGridSource.CreateCell(RectTransform container) => LeaderboardEntryView.Add(container);

    void IScrollGridSource.FillCell(ScrollGridCell cell)
    {
        if (cell is not LeaderboardEntryView view)
        {
            Log.Error("Cell is not LeaderboardEntryView");
        }
        else if (!HasRows || (uint)cell.DataIndex >= m_leaderboardViewData.Count)
        {
            Log.Message(HasRows ? $"Data index {cell.DataIndex} is out of range [0, {m_leaderboardViewData.Count}), skipping..." : NoRowsMessage);
        }
        else
        {
            view.SetData(m_leaderboardViewData[cell.DataIndex]);
            view.SceneObject.SetActive(!view.SelfEntry);
            if (view.SelfEntry)
                m_placeHolderSelfEntryView = view;
        }
    }

    protected override void OnCreated()
    {
        m_currentFilter = LeaderboardFilterButton.SavedFilter;
        m_arrowUp.Clicked.Add(() => AnimateTo(0f));
        m_arrowDown.Clicked.Add(() => AnimateTo(1f));
        this.Listen<UsernameChangedEvent>();
        this.Listen<UserProgressionDataChangedEvent>();
        foreach (UiText text in m_comingSoonTexts)
            text.Text = $"Unlocks at Level {LevelThreshold}";
        LeaderboardFilterButton.OnFilterChanged += OnFilterChanged;
    }

    protected override void OnEnabled()
    {
        bool isLocked = IsLocked;
        m_selfIndex = -1;
        m_arrowHideTimer = 0f;
        m_awaitsSnapshot = false;
        ShowArrows(up: false, down: false);
        m_parent.LocalScale = isLocked ? Vector3.Zero : Vector3.One;
        m_unlockInfoObject.SetActive(isLocked);
        Log.Message($"LeaderboardView isLocked: {isLocked}");
        if (isLocked)
            return;
        Leaderboards.Initialize();
        SetEntriesAsync(forceRefresh: false).Forget();
        Scroll.Scrolled.Add(OnScrolled);
    }

    protected override void OnLateUpdate()
    {
        // The very first snapshot comes a moment after the page has opened, which would stay empty.
        if (m_awaitsSnapshot && Leaderboards.Snapshot is not null)
            SetEntriesAsync(forceRefresh: true).Forget();
        Damp();
        FadeArrows();
    }

    protected override void OnDisabled() => Scroll.Scrolled.Remove(OnScrolled);

    protected override void OnDestroyed() => LeaderboardFilterButton.OnFilterChanged -= OnFilterChanged;

    private void OnScrolled(float position)
    {
        UpdateArrows();
        UpdateSelfEntry();
    }

    private void RefreshTabs()
    {
        foreach (LeaderboardFilterButton tab in m_leaderboardFilterButtons)
            tab.RefreshVisuals();
    }
}

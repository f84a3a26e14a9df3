using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The full screen with an event's leaderboard. Its rows stay rented from one showing to the next.</summary>
/// <typeparam name="T">The deriving class itself, under which it is bound.</typeparam>
public abstract class TournamentView<T> : Component
    where T : TournamentView<T>
{
    /// <summary>Builds of the rows can overlap while they wait; only the newest goes on.</summary>
    private int m_newestBuild;

    /// <summary>Raised in place of showing when the view may not open.</summary>
    public event Action? OnShowFailed;

    /// <summary>Seconds from the reveal of one row to that of the next.</summary>
    public float EntryRevealDelay { get; set; } = 0.02f;

    protected Clock Timer { get; set; } = null!;

    protected Canvas Canvas { get; set; } = null!;

    protected Button ExitButton { get; set; } = null!;

    protected Button? InfoButton { get; set; }

    /// <summary>Stands beside the points in every row.</summary>
    protected Sprite TournamentIcon { get; set; } = null!;

    /// <summary>Its instances refer to a <see cref="TournamentEntryBase"/>.</summary>
    protected PoolTemplate EntryPrefab { get; set; } = TournamentEntry.Template;

    /// <summary>Takes the rows where there is no list that scrolls.</summary>
    protected Transform EntryParent { get; set; } = null!;

    protected ScrollView? ScrollRect { get; set; }

    protected FakeTournamentEntry? FakeEntry { get; set; }

    protected List<PoolObject> Entries { get; } = [];

    protected Sprite RewardBoxSprite { get; set; } = Kit.GetSprite("ui/frame");

    protected virtual bool AnimateEntriesOnShow => true;

    private IEnumerable<TournamentEntryBase> Rows => Entries.Select(static entry => (TournamentEntryBase)entry.CustomReference!);

    public async Promise Show()
    {
        if (!CanShow())
        {
            OnShowFailed?.Invoke();
            return;
        }

        if (Entries.Count > 0)
            RefreshEntries().Forget();
        else
            await CreateEntries();
        ScrollRect?.JumpTo(0f);
        await OnBeforeShowInternal();

        Canvas.Enabled = true;
        SceneObject.SetActive(true);
        Canvas.FadeIn();
        Kit.Play("ui/popup_open");
        ForEachAnimatedRow(static (row, _) => row.Hide());
        await Promise.NextFrame();

        if (ScrollRect is { } list)
            EngineHost.Current.Ui.Layout.Rebuild(list.Content);
        ForEachAnimatedRow((row, index) => row.Show(EntryRevealDelay * index));
        FakeEntry?.UpdateVisibility();
        DI.Resolve<RewardInfoBox>().SetBackgroundImage(RewardBoxSprite);
        OnShow();
    }

    public void Hide()
    {
        Canvas.Enabled = false;
        SceneObject.SetActive(false);
        OnHideInternal();
    }

    public void OnExitClicked() => OnExitClickedAsync().Forget();

    public virtual async Promise CreateEntries()
    {
        int build = ++m_newestBuild;
        string userName;
        while (string.IsNullOrEmpty(userName = await GetUserNameAsync()))
            await Promise.NextFrame();
        List<TournamentUser> users = await GetTournamentUsersAsync();
        if (build != m_newestBuild)
            return;

        ReturnEntries();
        foreach (TournamentUser _ in users)
            Entries.Add(EntryPrefab.RentBelow(ScrollRect?.Content ?? EntryParent));
        await FillEntries(users, userName, build);
    }

    /// <summary>Writes the present standings into the rows that are there. If their number has changed, they are built anew.</summary>
    public virtual async Promise RefreshEntries()
    {
        int build = m_newestBuild;
        List<TournamentUser> users = await GetTournamentUsersAsync();
        if (users.Count == 0 || build != m_newestBuild)
            return;
        if (users.Count == Entries.Count)
            await FillEntries(users, await GetUserNameAsync(), build);
        else
            await CreateEntries();
    }

    public virtual void CleanUp()
    {
        m_newestBuild++;
        ReturnEntries();
    }

    private protected void TakeParts(StandingsLayout layout)
    {
        Canvas = layout.Canvas;
        ScrollRect = layout.List;
        FakeEntry = layout.OwnRow;
        ExitButton = layout.ExitButton;
        InfoButton = layout.InfoButton;
    }

    /// <summary>An event that runs out while its leaderboard is open shows its result there.</summary>
    private protected void FollowCountdown(Clock clock) => clock.RanOut += () => ShowResult().Forget();

    protected abstract void SetTimer(Clock clock);

    protected abstract void OnHideInternal();

    protected abstract bool CanShow();

    protected abstract Promise<string> GetUserNameAsync();

    /// <summary>In the order in which they are shown.</summary>
    protected abstract Promise<List<TournamentUser>> GetTournamentUsersAsync();

    protected abstract Reward[] GetEndRewards(int rank);

    protected virtual async Promise OnExitClickedAsync()
    {
        Kit.Play("ui/popup_close");
        await Canvas.FadeOut();
        // The event may have ended meanwhile.
        if (Canvas.Enabled)
            Hide();
    }

    protected virtual Promise<int> GetRankAsync(int index, string userName) => Promise.Resolved(index + 1);

    protected virtual void OnInfoClicked()
    {
    }

    protected virtual void OnShow()
    {
    }

    protected virtual Promise OnBeforeShowInternal() => Promise.Resolved();

    protected override void OnCreated()
    {
        DI.Bind((T)this);
        ExitButton.Clicked.Add(OnExitClicked);
        InfoButton?.Clicked.Add(OnInfoClicked);
    }

    protected override void OnEnabled() => SetTimer(Timer);

    protected override void OnLateUpdate()
    {
        if (ScrollRect is not { } list)
            return;
        float reach = list.Viewport.Size.Y / 2f;
        foreach (PoolObject entry in Entries)
        {
            // A whole row of margin, because the list may still move in this frame.
            RectTransform rect = entry.SceneObject.RectTransform;
            ((TournamentEntryBase)entry.CustomReference!).SetInSight(Math.Abs(rect.AnchoredPosition.Y + list.Position + reach) < reach + rect.Size.Y);
        }
    }

    protected override void OnDestroyed() => DI.Dispose<T>();

    private async Promise ShowResult()
    {
        // The very last moment still belongs to the event.
        await Promise.NextFrame();
        if (!Canvas.Enabled)
            return;
        RefreshEntries().Forget();
        await OnBeforeShowInternal();
        FakeEntry?.UpdateVisibility();
    }

    private async Promise FillEntries(List<TournamentUser> users, string userName, int build)
    {
        int own = LiveOpsUserUtility.IndexOf(users, userName);
        foreach ((int index, (_, string name, int progress)) in users.Index())
        {
            int rank = await GetRankAsync(index, name);
            if (build != m_newestBuild || index >= Entries.Count)
                return;
            CollectIconData reward = LiveOpsTournamentUtility.ToCollectIconData(GetEndRewards(rank), enableClick: true, useChest: false, giftIndex: rank - 1);
            TournamentEntryBase row = (TournamentEntryBase)Entries[index].CustomReference!;
            row.SetData(index == own, rank, name, progress, reward);
            row.SetProgressionIcon(TournamentIcon);
            if (index != own || FakeEntry is not { } pinned)
                continue;
            pinned.SetTarget(row.SceneObject.RectTransform);
            pinned.Setup(rank, name, progress, reward);
            pinned.SetProgressionIcon(TournamentIcon);
        }

        FakeEntry?.UpdateVisibility();
    }

    private void ForEachAnimatedRow(Action<TournamentEntryBase, int> act)
    {
        if (!AnimateEntriesOnShow)
            return;
        foreach ((int index, TournamentEntryBase row) in Rows.Index())
            act(row, index);
    }

    private void ReturnEntries()
    {
        FakeEntry?.SetTarget(null);
        Entries.ForEach(static entry => PrefabPool.TryReturnInstance(entry));
        Entries.Clear();
    }
}

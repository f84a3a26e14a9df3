/*
 * Folds a list of the tournament's steps out below their bar and shuts it again. Show opens the
 * sheet, rents and fills the rows, scrolls to the current step and plays the fold; Hide only
 * starts the fold back, and OnAnimationOutCompleted closes the sheet when it ends. Rows come from
 * a pool and are kept between openings until the component is disabled. One highlight effect is
 * shared: it hangs below the current row while open, and must return to the sheet before the rows
 * go back to the pool.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>All steps of the tournament as a ladder that folds out below their bar, the first at the bottom.</summary>
public sealed class WorldTournamentRewardDetails : Component
{
    /// <summary>
    /// Serves as the window's height, the least height of its content and the measure for centring,
    /// so the three have to agree.
    /// </summary>
    private const float ViewportHeight = 855f;
    private const float Rim = 30f;

    /// <summary>
    /// The entry at i belongs to step i, though the rows stand in reverse order on screen. The 32
    /// is a starting capacity, not a limit.
    /// </summary>
    private readonly List<PoolObject> m_entries = new(32);

    private Button m_button = null!;
    private SceneObject m_sheet = null!;
    private Transform m_arrow = null!;
    private AnimationGroup m_animationGroup = null!;
    private ScrollView m_list = null!;
    private ParticleImage m_highlightVfx = null!;
    private bool m_isActive;
    /// <summary>
    /// Taken from the service at each Show, so the rows and the scrolling use the same step until
    /// the next one.
    /// </summary>
    private int m_currentIndex;

    /// <summary>
    /// Empty without a tournament, so the loops over it do nothing.
    /// </summary>
    private static WorldTournamentRewardStep[] Steps => WorldTournamentService.Instance.CurrentEvent?.ProgressRewards ?? [];

    public void OnButtonClicked()
    {
        if (m_isActive)
            Hide();
        else
            Show();
    }

    public void Show()
    {
        SetOpen(true);
        m_currentIndex = WorldTournamentService.Instance.CurrentStepIndex;
        // The rows must exist before they are refreshed, which looks one up for each step.
        SetupEntries();
        RefreshAllEntries();
        CenterContentChildAsync(m_currentIndex).Forget();
        m_animationGroup.AnimateIn();
    }

    public void Hide()
    {
        // A second press is meant for the screen.
        m_button.AnswersEscape = false;
        // The sheet stays active and m_isActive true until the fold has ended, or the closing
        // couldn't be seen.
        m_animationGroup.AnimateOut();
    }

    /// <summary>Rents a row for each step, unless they are there.</summary>
    public void SetupEntries()
    {
        // Kept rows need no new index or line, as both depend only on place and count;
        // RefreshAllEntries writes the rest anew.
        if (m_entries.Count == Steps.Length)
            return;
        ReturnAllEntries();
        for (int i = 0; i < Steps.Length; i++)
        {
            m_entries.Add(DetailsEntry.Template.RentBelow(m_list.Content));
            // Each new row goes above the earlier ones: steps 0, 1, 2 stand as 2, 1, 0 from the
            // top.
            m_entries[i].Transform.SiblingIndex = 0;
            GetRow(i).SetIndex(i);
            GetRow(i).SetLineType(DetailsEntry.GetLineType(Steps.Length, i));
        }
    }

    public void RefreshAllEntries()
    {
        foreach ((int i, WorldTournamentRewardStep step) in Steps.Index())
        {
            DetailsEntry row = GetRow(i);
            // With step 2 current, rows 0 and 1 are unlocked and those from 2 on are locked; row 2
            // then has its lock image closed and gets the highlight.
            row.SetLocked(i >= m_currentIndex);
            row.SetReward(step.Rewards, isLocked: i >= m_currentIndex, enableClick: true);
            if (i != m_currentIndex)
                continue;
            row.CloseLockImage();
            MoveHighlight(row.GlowVfxParent);
            m_highlightVfx.Play();
        }
    }

    public void ReturnAllEntries()
    {
        m_entries.ForEach(static entry => PrefabPool.TryReturnInstance(entry));
        m_entries.Clear();
    }

    public async Promise CenterContentChildAsync(int currentIndex)
    {
        EngineHost.Current.Ui.Layout.Rebuild(m_list.Content);
        // The jump reads the row's position, so it waits a frame after the rebuild. The rows may
        // be returned in that time, which is why CenterContentChild checks for an empty list.
        await Promise.NextFrame();
        CenterContentChild(currentIndex);
    }

    /// <summary>As far as the ends of the list allow.</summary>
    public void CenterContentChild(int currentIndex)
    {
        if (m_entries.Count == 0)
            return;
        PoolObject entry = m_entries[Math.Clamp(currentIndex, 0, m_entries.Count - 1)];
        // Half the window is 427.5, so a row 1000 down scrolls to 572.5 and stands in the middle;
        // one at 200 gives -227.5, before the list's start.
        m_list.JumpTo(Math.Abs(entry.SceneObject.RectTransform.AnchoredPosition.Y) - (ViewportHeight / 2f));
    }

    public void OnAnimationOutCompleted()
    {
        m_highlightVfx.Stop();
        MoveHighlight(m_sheet.Transform);
        SetOpen(false);
    }

    /// <summary>A click anywhere on the plate opens and closes it.</summary>
    internal static WorldTournamentRewardDetails Add(RectTransform plate)
    {
        // 855 and two rims of 30 make 915; the padding below takes the rims off again.
        RectTransform sheet = plate.AddFrame(new Vector2(940f, ViewportHeight + (2f * Rim))).Pin(Alignment.Bottom, 0f, 4f);
        // The pivot at the top edge makes the sheet unfold downwards from the plate.
        sheet.Pivot = new Vector2(0.5f, 1f);
        ScrollView list = sheet.AddArea("Window", new Padding(0f, 0f, Rim, Rim)).AddScrollList(0f);

        // A ladder shorter than its window stands at its foot.
        list.Content.SceneObject.AddComponent<LayoutElement>(static element => element.PreferredHeight = ViewportHeight);
        list.Content.SceneObject.GetComponent<SizeFitter>()!.VerticalFit = SizeFit.PreferredSize;
        list.Content.SceneObject.GetComponent<VerticalLayoutGroup>()!.Alignment = Alignment.Bottom;
        sheet.SceneObject.SetActive(false);
        plate.AddFill(default);
        UiImage disc = plate.AddIcon("ui/round_blue", 72f).Pin(Alignment.Bottom, 0f, 6f);
        Transform arrow = disc.Transform.AddIcon("ui/arrow_down", 42f, new Vector2(0f, 2f)).Transform;
        // Sits on the plate because the sheet that it scales is inactive while shut.
        LocalScaleAnimation fold = plate.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = sheet;
            a.SetIn(Vector3.One, 0.3f, JTEase.OutBack);
            a.SetOut(new Vector3(1f, 0f, 1f), 0.2f, JTEase.InQuad);
        });
        AnimationGroup group = plate.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = [fold]);
        return plate.SceneObject.AddComponent<WorldTournamentRewardDetails>(details =>
        {
            details.m_sheet = sheet.SceneObject;
            details.m_list = list;
            details.m_arrow = arrow;
            details.m_animationGroup = group;
            details.m_highlightVfx = sheet.AddParticles("rewards/glitter");
            SoundingButton button = plate.AsButton();
            button.Shrinking = arrow.Parent;
            button.Clicked.Add(details.OnButtonClicked);
            details.m_button = button;
            group.OnOutCompleted.Add(details.OnAnimationOutCompleted);
        });
    }

    protected override void OnDisabled()
    {
        if (Service.AppIsQuitting)
            return;
        // No fold is played here, so the work of its end is called directly, and before the rows
        // go; otherwise the highlight would leave with its row.
        m_animationGroup.SetOut();
        OnAnimationOutCompleted();
        ReturnAllEntries();
    }

    private DetailsEntry GetRow(int index) => (DetailsEntry)m_entries[index].CustomReference!;

    private void SetOpen(bool isOpen)
    {
        m_sheet.SetActive(m_isActive = isOpen);
        // Escape works the button only while the sheet is open, and so shuts it.
        m_button.AnswersEscape = isOpen;
        m_arrow.LocalRotation = Rotations.FromDegrees(isOpen ? 180f : 0f);
    }

    private void MoveHighlight(Transform parent)
    {
        m_highlightVfx.Transform.SetParent(parent, keepWorldPlace: false);
        m_highlightVfx.Transform.LocalPosition = Vector3.Zero;
    }
}

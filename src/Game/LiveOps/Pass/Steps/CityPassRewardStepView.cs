/*
 * Draws one step of the pass as a row with a regular and a premium column. Build makes the parts
 * and wires the taps once per pooled object, SetData binds the row to a step, and RefreshVisuals
 * redraws it from the manager and the saved data. The row holds no copy of the claims, so a change
 * to them shows only after a refresh. OnStart links the row to the screen, and OnLateUpdate hides
 * it while it is out of sight.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The row of one step. Each of its two columns can be claimed once the step is complete.</summary>
public sealed partial class CityPassRewardStepView : Component
{
    public const float Height = 224f;

    public static readonly PoolTemplate Template = new("pass_step", PrefabPool.NeverReturn, static root =>
        root.CustomReference = Build(root.SceneObject.RectTransform), isRect: true);

    /// <summary>
    /// The claim button is 210 wide and centred at 76, so its left edge is at -29; the reward moves
    /// to -112 to stand beside it.
    /// </summary>
    private const float XBesideClaim = -112f;

    private readonly CityPassRowSettings m_settings = EngineHost.Current.Assets.Get<CityPassRowSettings>("pass/row_show");

    private CanvasGroup m_group = null!;
    private RectTransform m_viewport = null!;
    private UiText m_stepText = null!;
    private UiImage m_stepImage = null!;
    private UVPositionMask m_uvPositionMask = null!;
    private Transform m_separator = null!;
    private Transform m_lockRotationParent = null!;
    private AnimatedLock m_lockAnimator = null!;
    private CityPassStep m_rewardStep;
    private int m_index;

    /// <summary>As the regular claim button was last laid out.</summary>
    private bool m_isStepCompleted;

    public CityPassRewardColumn Regular { get; private set; } = null!;

    public CityPassRewardColumn Premium { get; private set; } = null!;

    public bool IsInTutorial { get; set; }

    /// <summary>
    /// Worked out anew from ShownProgress at each call, so the answer can change between two
    /// refreshes.
    /// </summary>
    private bool IsCompleted => CityPassManager.Instance.IsStepCompleted(m_index, CityPassManager.ShownProgress);

    public void SetData(int index, CityPassStep step)
    {
        m_index = index;
        m_rewardStep = step;
        // Taken before the first refresh, so that a step which is complete already shows its
        // button at once instead of popping it in.
        m_isStepCompleted = IsCompleted;
        RefreshVisuals(isAnimated: false);
    }

    public CityPassStep GetStep() => m_rewardStep;

    public CityPassRewardItem GetRewardItemObject(bool isPremium) => GetColumn(isPremium).Item;

    public SceneObject GetRewardParent(bool isPremium) => GetColumn(isPremium).InfoButton.SceneObject;

    public Button GetRewardClaimButton(bool isPremium) => GetColumn(isPremium).ClaimButton;

    public Button GetRewardInfoButton(bool isPremium) => GetColumn(isPremium).InfoButton;

    [PublicAPI]
    public SceneObject GetPremiumLock() => m_lockRotationParent.SceneObject;

    public void HidePremiumClaimButton() => Premium.ClaimButton.SceneObject.SetActive(false);

    /// <summary>Where the separator stands once this step is the last one reached, in the space of the list's content.</summary>
    public Vector3 GetSeparatorPosition() =>
        DI.TryResolve<CityPassView>(out CityPassView? view) ? view.Content.ToLocalPoint(m_separator.Position) : Vector3.Zero;

    public bool CanBeClaimed(bool isPremium) => IsCompleted && !IsClaimed(isPremium);

    /// <param name="isAnimated">Leaves the lock and the premium button to the animation that runs.</param>
    public void RefreshVisuals(bool isAnimated)
    {
        // A completed tutorial is what opens the premium column here: until then a full refresh
        // shows the lock and hides the claim button.
        bool isUnlocked = CityPassSavedData.TutorialCompleted;
        m_stepText.SetText(m_index + 1);
        m_stepImage.Sprite = Kit.GetSprite(IsCompleted ? "pass/step_reached" : "pass/step_ahead");
        m_stepText.Material = IsCompleted ? UiParts.OnCream : UiParts.OnBlue;
        RefreshColumn(Regular, CanBeClaimed(isPremium: false));
        RefreshColumn(Premium, isUnlocked && CanBeClaimed(isPremium: true));

        // The button pops in only if the step was incomplete at the last refresh and can be
        // claimed now; it then waits 0.05 seconds and grows for 0.25. The new state is stored
        // right after, so the next refresh does not start the pop again.
        if (CanBeClaimed(isPremium: false) && !m_isStepCompleted)
            AnimateButtonScale(Regular.ClaimButton, 0.05f, 0.25f).Forget();
        else
            Regular.ClaimButton.SceneObject.SetActive(CanBeClaimed(isPremium: false));
        m_isStepCompleted = IsCompleted;
        if (isAnimated)
            return;

        m_lockAnimator.SceneObject.SetActive(!isUnlocked);
        Premium.ClaimButton.SceneObject.SetActive(isUnlocked && CanBeClaimed(isPremium: true));
    }

    protected override void OnStart()
    {
        // Read here and not in Build, because the screen must be bound and its list and step
        // animator must exist.
        CityPassView view = DI.Resolve<CityPassView>();
        m_uvPositionMask.SetSeparatorCenter(view.SeparatorCenter);
        m_viewport = view.List.Viewport;
    }

    /// <summary>A row that is scrolled away would still cost its draws.</summary>
    protected override void OnLateUpdate()
    {
        float distance = Math.Abs(m_viewport.ToLocalPoint(Transform.Position).Y);
        // With a viewport 1400 high the limit is 700 + 224 = 924, so a row vanishes only when it
        // is well past the edge. Just the opacity changes: the row stays active and keeps its
        // place in the layout.
        m_group.Alpha = distance < (m_viewport.Size.Y / 2f) + Height ? 1f : 0f;
    }

    private static CityPassRewardStepView Build(RectTransform root) => root.SceneObject.AddComponent<CityPassRewardStepView>(row =>
    {
        root.SizeDelta = new Vector2(Canvas.ReferenceWidth, Height);
        row.m_group = root.SceneObject.AddComponent<CanvasGroup>();
        row.m_uvPositionMask = root.AddArea("Ground").SceneObject.AddComponent<UVPositionMask>(mask =>
        {
            mask.Sprite = Kit.GetSprite("pass/row");
            // Each row has a material of its own, so values set for one do not show on the others.
            mask.Material = new Material(Shaders.TwoLooks);
            Rect area = mask.Sprite!.UvRect;
            // The sprite's place in its texture, passed to the shader as corner, width and height.
            mask.Material.Set(ShaderProperty.Id("_Area"), new Vector4(area.Min, area.Width, area.Height));
            mask.SetContainer(root);
        });
        row.m_separator = root.AddRect("Separator", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom);
        row.m_stepImage = root.AddIcon("pass/step_ahead", 88f);
        row.m_stepText = row.m_stepImage.Transform.AddText("", TextLook.Label, width: 70f);
        (row.Regular, row.Premium) = (CityPassRewardColumn.Add(root, isPremium: false), CityPassRewardColumn.Add(root, isPremium: true));
        row.m_lockRotationParent = row.Premium.InfoButton.Transform.AddRect("Lock", new Vector2(190f, 86f), Vector2.Zero);
        // A shake turns the parent while the lock's animator sits on a child, so the two do not
        // write to the same transform.
        row.m_lockAnimator = AnimatedLock.Add(row.m_lockRotationParent);
        row.Regular.ClaimButton.Clicked.Add(row.OnRegularRewardClaimButtonClicked);
        row.Premium.ClaimButton.Clicked.Add(row.OnPremiumRewardClaimButtonClicked);
        row.Regular.InfoButton.Clicked.Add(row.OnRegularRewardInfoButtonClicked);
        row.Premium.InfoButton.Clicked.Add(row.OnPremiumRewardInfoButtonClicked);
    });

    private CityPassRewardColumn GetColumn(bool isPremium) => isPremium ? Premium : Regular;

    private bool IsClaimed(bool isPremium) => CityPassManager.Instance.HasClaimedReward(m_index, isPremium);

    private void RefreshColumn(CityPassRewardColumn column, bool hasButton)
    {
        Reward[] rewards = m_rewardStep.Reward.GetRewards(column.IsPremium);
        column.Tick.Enabled = IsCompleted && IsClaimed(column.IsPremium);
        column.InfoSign.SceneObject.SetActive(rewards.Length > 1 && !IsCompleted);
        column.Item.SetData(rewards, column.IsPremium, m_rewardStep.Reward.GetChest(column.IsPremium), isClaimed: column.Tick.Enabled);
        // Comes after SetData, which decides whether there is an amount to place.
        if (hasButton)
            column.Item.Stack(XBesideClaim);
        else
            column.Item.Spread();
    }
}

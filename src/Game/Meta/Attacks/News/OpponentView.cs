/*
 * Makes one row of the news, in three forms: a hit to avenge, a shield that held and pays, or the
 * random opponent. AddNews builds all the parts once, and SetVisuals switches and fills them by
 * the opponent's data. A press on the claim button locks it and hands the row to
 * ReceivedAttacksView, which pays and later calls HideAnimated.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The row of one attack on the player: revenge for a hit, a reward for a shield that held.</summary>
public sealed class OpponentView : OpponentViewSimple
{
    /// <summary>
    /// The row's full height at scale 1.
    /// </summary>
    private const float Height = 216f;
    private const float FirstLineLift = 32f;

    [Designer]
    private float m_scaleDownDuration = 0.3f;

    /// <summary>
    /// InBack first swings the other way, so the row grows slightly beyond full size before it
    /// shrinks.
    /// </summary>
    [Designer]
    private JTEase m_scaleDownEase = JTEase.InBack;

    private UiImage m_iconImage = null!;
    private UiText m_attackInfoText = null!;
    private Button m_claimButton = null!;

    public Transform CoinTransform => m_claimButton.Transform;

    public RewardPlayer RewardPlayer { get; private set; } = null!;

    /// <summary>
    /// The random opponent is sorted out first, since its success flag says nothing of a real
    /// attack. It gets no icon and no second line, but keeps the way to attack. For the others,
    /// success means bomb and revenge, failure means shield and claim.
    /// </summary>
    public override void SetVisuals(OpponentData data)
    {
        base.SetVisuals(data);
        bool isRandom = OpponentId == AttackDataManager.RandomOpponentId;
        bool isDefended = !isRandom && !data.IsAttackSuccess;
        (m_iconImage.Enabled, m_iconImage.Sprite) = (!isRandom, Kit.GetSprite(isDefended ? "ui/shield" : "attacks/bomb"));
        SceneObject.GetComponent<UiImage>()!.Sprite = Kit.GetSprite(isDefended ? "ui/row_own" : "ui/row");
        TrySetVisualParentActive(attackVisual: !isDefended, defenseVisual: isDefended);
        if (isDefended)
            m_attackInfoText.Text = "Your shield held!";
        else if (!isRandom)
            SetAttackInfoText(data.StolenMoney);
    }

    /// <summary>
    /// With 0 the text speaks of the building instead; 40 gives "40 tickets are stolen from you!".
    /// </summary>
    public void SetAttackInfoText(int stolenTickets) =>
        m_attackInfoText.Text = stolenTickets == 0 ? "Your building is destroyed!" : $"{stolenTickets} tickets are stolen from you!";

    public string GetAssignedId() => OpponentId;

    /// <summary>Switches the way to revenge and the way to the reward.</summary>
    public void TrySetVisualParentActive(bool attackVisual, bool defenseVisual)
    {
        // Revenge is switched by its button's parent, with all that lies in it; the claim button
        // is switched by itself.
        RevengeButton.Transform.Parent!.SceneObject.SetActive(attackVisual);
        m_claimButton.SceneObject.SetActive(defenseVisual);
    }

    /// <summary>The row gives up its room as it shrinks.</summary>
    public async Promise HideAnimated(Action? onUpdate)
    {
        await JobTweenExt.JTFloat(Transform.LocalScale.X, 0f, m_scaleDownDuration, m_scaleDownEase, (_, scale) =>
        {
            // The row can be destroyed while the tween still runs, for example when the news
            // closes, so each step checks before touching it.
            if (!this.Exists())
                return;
            // The size is set before the callback, so a layout rebuilt there already sees the new
            // height.
            SetScale(scale);
            onUpdate?.Invoke();
        });
    }

    [PublicAPI]
    public void HideVisual()
    {
        SceneObject.SetActive(false);
        // Back to full size, so that the row isn't shrunk when it is next switched on.
        SetScale(1f);
    }

    /// <param name="tellsOfAttack">It gets room for a second line.</param>
    internal static OpponentView AddNews(Transform parent, string action, bool tellsOfAttack)
    {
        OpponentView view = Add<OpponentView>(parent, action);
        Transform row = view.Transform;
        if (tellsOfAttack)
        {
            // Sets the row to its full height of 216. Then the parts made so far move up by 32.
            // This has to come before the parts below are added, as their places already allow for
            // the lift: the claim button sits at 4 + 32 = 36.
            view.SetScale(1f);
            foreach (RectTransform part in row.Children.OfType<RectTransform>())
                part.AnchoredPosition += new Vector2(0f, FirstLineLift);
        }

        view.m_iconImage = row.AddIcon("ui/shield", 62f, new Vector2(-360f, -56f));
        view.m_attackInfoText = row.AddText("", TextLook.Body.Sized(36f), new Vector2(65f, -56f), 700f);
        view.m_attackInfoText.Alignment = Alignment.Left;
        view.m_claimButton = row.AddButton($"{AttackDataManager.DefenseReward}", Hue.Green, Kit.SmallButton, new Vector2(285f, 4f + FirstLineLift), "ui/coin");
        view.m_claimButton.SceneObject.Name = "Claim";
        view.m_claimButton.Clicked.Add(view.Claim);
        view.RewardPlayer = RewardPlayer.AddForGold(view.SceneObject);
        return view;
    }

    /// <summary>
    /// Lifts the lock that Claim set, each time the row comes on.
    /// </summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();

        // The row is on already while it is being put together.
        m_claimButton?.IsInteractable = true;
    }

    private void SetScale(float scale)
    {
        // The scale alone shrinks only the picture. The height follows it so that the list closes
        // the gap: at 0.5 the row takes 108.
        Transform.LocalScale = new Vector3(scale, scale, 1f);
        SceneObject.RectTransform.SizeDelta = SceneObject.RectTransform.SizeDelta with { Y = Height * scale };
    }

    private void Claim()
    {
        // Locked before the payment starts, so a quick second press doesn't start another claim.
        m_claimButton.IsInteractable = false;
        ReceivedAttacksView.Get().OnClaimClicked(this).Forget();
    }
}

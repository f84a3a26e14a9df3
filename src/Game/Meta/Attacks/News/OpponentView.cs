using System.Numerics;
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
    [Designer]
    private float m_scaleDownDuration = 0.3f;

    [Designer]
    private JTEase m_scaleDownEase = JTEase.InBack;

    private UiImage m_iconImage = null!;
    private UiText m_attackInfoText = null!;
    private Button m_claimButton = null!;

    public Transform CoinTransform => m_claimButton.Transform;

    public RewardPlayer RewardPlayer { get; private set; } = null!;

    public override void SetVisuals(OpponentData data)
    {
        base.SetVisuals(data);
        bool isRandom = OpponentId == AttackDataManager.RandomOpponentId;
        bool isDefended = !isRandom && !data.IsAttackSuccess;
        (m_iconImage.Enabled, m_iconImage.Sprite) = (!isRandom, Kit.GetSprite(isDefended ? "ui/shield" : "attacks/bomb"));
        SceneObject.GetComponent<UiImage>()!.Sprite = Kit.GetSprite(isDefended ? "ui/row_own" : "ui/row");
        m_claimButton.SceneObject.SetActive(isDefended);
        if (isDefended)
            m_attackInfoText.Text = "Your shield held!";
        else if (!isRandom)
            SetAttackInfoText(data.StolenMoney);
    }

    public void SetAttackInfoText(int stolenTickets) =>
        m_attackInfoText.Text = stolenTickets == 0 ? "Your building is destroyed!" : $"{stolenTickets} piggy dollars are stolen from you!";

    public async Promise HideAnimated() => await Transform.JTScale(Vector3.Zero, m_scaleDownDuration, m_scaleDownEase);

    internal static OpponentView AddNews(Transform parent, string action)
    {
        OpponentView view = Add<OpponentView>(parent, action);
        Transform row = view.Transform;
        row.SceneObject.RectTransform.SizeDelta = row.SceneObject.RectTransform.SizeDelta with { Y = 200f };
        view.m_iconImage = row.AddIcon("ui/shield", 62f, new Vector2(-316f, -34f));
        view.m_attackInfoText = row.AddText("", TextLook.Small, new Vector2(-75f, -60f), 440f);
        view.m_claimButton = row.AddButton($"{AttackDataManager.DefenseReward}", Hue.Green, Kit.SmallButton, new Vector2(285f, 4f), "ui/coin");
        view.m_claimButton.SceneObject.Name = "Claim";
        view.m_claimButton.Clicked.Add(view.Claim);
        view.RewardPlayer = RewardPlayer.AddForGold(view.SceneObject);
        return view;
    }

    private void Claim()
    {
        m_claimButton.IsInteractable = false;
        ReceivedAttacksView.Get().OnClaimClicked(this).Forget();
    }
}

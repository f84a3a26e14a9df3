using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Covers the way to an opponent's town and back.</summary>
public sealed class AttackLoadingScreen : SingletonBehaviour<AttackLoadingScreen>
{
    private const float CurtainSeconds = 0.5f;
    private const float LingerSeconds = 0.5f;
    private const float PiggyAbove = 1500f;
    private const float PiggyBelow = -1900f;

    [Designer]
    private float m_piggyMoveDownStartDelay = 0.15f;

    [Designer]
    private float m_piggyMoveDownDuration = 0.3f;

    [Designer]
    private JTEase m_piggyMoveDownEase = JTEase.InBack;

    private CanvasGroup m_curtain = null!;
    private RectTransform m_piggyTransform = null!;
    private bool m_isActive;
    private int m_showing;

    /// <summary>Done when nothing behind can be seen, and at once if it is up already.</summary>
    public async Promise ShowAsync(bool hidePiggy)
    {
        if (m_isActive)
            return;
        m_isActive = true;
        m_showing++;
        m_piggyTransform.SceneObject.SetActive(!hidePiggy);
        m_piggyTransform.AnchoredPosition = new Vector2(0f, PiggyAbove);
        SceneObject.SetActive(true);
        await Promise.NextFrame();
        m_curtain.JTAlpha(1f, CurtainSeconds * 0.6f);
        await m_piggyTransform.JTAnchoredPosY(0f, CurtainSeconds, JTEase.OutBack);
    }

    /// <summary>Done when the view is free; the screen is switched off a little later.</summary>
    public async Promise HideAsync()
    {
        m_piggyTransform.JTAnchoredPosY(PiggyBelow, m_piggyMoveDownDuration, m_piggyMoveDownEase).SetDelay(m_piggyMoveDownStartDelay);
        await m_curtain.JTAlpha(0f, CurtainSeconds, JTEase.InQuad);
        m_isActive = false;
        HideDelayed().Forget();
    }

    /// <summary>Spares a showing that begins meanwhile.</summary>
    public async Promise HideDelayed()
    {
        int showing = m_showing;
        await Promise.Wait(LingerSeconds);
        if (showing == m_showing)
            SceneObject.SetActive(false);
    }

    internal static void Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("AttackLoading", CanvasOrder.Rewards - 10);
        RectTransform sky = canvas.Transform.AddFill(Color.FromHex("#7cc4f0")).RectTransform;
        CanvasGroup curtain = sky.SceneObject.AddComponent<CanvasGroup>(g => (g.Alpha, g.BlocksPointer) = (0f, false));
        for (int i = 0; i < 6; i++)
            sky.AddIcon("town/cloud", 760f, new Vector2(i % 2 == 0 ? -330f : 330f, 950f - (i * 380f)));
        RectTransform piggy = sky.AddIcon("ui/otter_cheering", 520f).RectTransform;
        piggy.AddIcon("attacks/bomb", 220f, new Vector2(210f, 190f));
        canvas.SceneObject.AddComponent<AttackLoadingScreen>(s => (s.m_curtain, s.m_piggyTransform) = (curtain, piggy));
    }

    protected override void OnCreated()
    {
        if (SetupInstance(persistOnLoad: false))
            SceneObject.SetActive(false);
    }
}

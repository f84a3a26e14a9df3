using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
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
    private const float PiggyBelow = -2100f;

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
        // The block of the input is anybody's to end, and the home screen below still has its buttons.
        m_isActive = m_curtain.BlocksPointer = true;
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
        await EngineHost.Current.Display.FinishPreparing().ToPromise();
        m_piggyTransform.JTAnchoredPosY(PiggyBelow, m_piggyMoveDownDuration, m_piggyMoveDownEase).SetDelay(m_piggyMoveDownStartDelay);
        await m_curtain.JTAlpha(0f, CurtainSeconds, JTEase.InQuad);
        m_isActive = m_curtain.BlocksPointer = false;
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
        RectTransform sky = canvas.Transform.AddImage("voyage/sky", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 2500f)).RectTransform;
        CanvasGroup curtain = sky.SceneObject.AddComponent<CanvasGroup>(g => (g.Alpha, g.BlocksPointer) = (0f, false));
        RectTransform piggy = sky.AddRect("Traveller", Vector2.Zero, Vector2.Zero);
        piggy.AddImage("voyage/balloon", new Vector2(0f, 200f));
        canvas.SceneObject.AddComponent<AttackLoadingScreen>(s =>
        {
            s.m_curtain = curtain;
            s.m_piggyTransform = piggy;
        });
    }

    protected override void OnCreated()
    {
        if (SetupInstance(persistOnLoad: false))
            SceneObject.SetActive(false);
    }
}

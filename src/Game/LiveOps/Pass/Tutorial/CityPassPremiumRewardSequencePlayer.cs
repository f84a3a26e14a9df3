using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Presents what a running pass gives besides its rewards, flies it to the top bar and unlocks the bonus column.</summary>
public sealed class CityPassPremiumRewardSequencePlayer : Component
{
    private const float Seconds = 0.5f;

    private Transform m_root = null!;
    private CanvasGroup m_backdrop = null!;
    private UiText m_description = null!;
    private UiText m_prompt = null!;
    private Benefit[] m_benefits = [];

    public static CityPassPremiumRewardSequencePlayer Add(Transform parent, TopBar bar)
    {
        Canvas canvas = parent.AddScreen("Pass benefits", CanvasOrder.Rewards);
        RectTransform root = canvas.Transform.AddArea("Root");
        RectTransform backdrop = root.AddArea("Backdrop");
        backdrop.AddFill(Kit.Dim);
        backdrop.AddRays(900f);
        backdrop.AddRibbon("Pass Benefits", Hue.Violet, new Vector2(0f, 620f));
        return canvas.SceneObject.AddComponent<CityPassPremiumRewardSequencePlayer>(player =>
        {
            (player.m_root, player.m_backdrop) = (root, backdrop.SceneObject.AddComponent<CanvasGroup>());
            player.m_description = backdrop.AddText("", TextLook.Title.Sized(60f), new Vector2(0f, -330f), 1000f);
            player.m_prompt = backdrop.AddText("", TextLook.Label, new Vector2(0f, -660f), 800f);
            player.m_benefits =
            [
                new(root.AddIcon("ui/shield", 300f).Transform, "Hold 4 shields this season!", bar.Shields.Icon.Transform, null),
                new(root.AddIcon("ui/life", 300f).Transform, "Hold 8 lives this season!", bar.Lives.Icon.Transform, static () => LivesManager.Instance.SetLivesMax()),
            ];
        });
    }

    public void Show() => PlayAsync().Forget();

    protected override void OnCreated()
    {
        DI.Bind(this);
        m_root.SceneObject.SetActive(false);
    }

    protected override void OnDestroyed() => DI.Dispose<CityPassPremiumRewardSequencePlayer>();

    private static async Promise Fly(Benefit benefit)
    {
        benefit.Picture.JTScale(new Vector3(0.3f), Seconds, JTEase.InSine);
        await benefit.Picture.JTMove(benefit.Target.Position, Seconds, JTEase.OutQuad).ToPromise();
        benefit.Picture.LocalScale = Vector3.Zero;
        benefit.Grant?.Invoke();
        Kit.Play("rewards/land");
    }

    /// <summary>The backdrop catches the taps, so none reaches the home screen.</summary>
    private async Promise PlayAsync()
    {
        (m_backdrop.Alpha, m_description.Text, m_prompt.Text) = (0f, "", "Tap to continue");
        Array.ForEach(m_benefits, static benefit => benefit.Picture.LocalPosition = benefit.Picture.LocalScale = Vector3.Zero);
        m_root.SceneObject.SetActive(true);
        await m_backdrop.JTAlpha(1f, Seconds, JTEase.Linear).ToPromise();
        foreach ((int index, Benefit benefit) in m_benefits.Index())
        {
            m_description.Text = benefit.Description;
            Kit.Play("rewards/appear");
            await benefit.Picture.JTScale(Vector3.One, Seconds, JTEase.OutBack).ToPromise();
            await UtilityFunctions.WaitForTap();
            await benefit.Picture.JTLocalMove(new Vector3((index * 600f) - 300f, 0f, 0f), Seconds, JTEase.OutQuad).ToPromise();
        }

        (m_description.Text, m_prompt.Text) = ("", "Tap to claim");
        await UtilityFunctions.WaitForTap();
        m_backdrop.JTAlpha(0f, Seconds, JTEase.Linear);
        foreach (Benefit benefit in m_benefits)
            await Fly(benefit);
        await Promise.Wait(0.3f);
        m_root.SceneObject.SetActive(false);
        DI.Resolve<CityPassView>().PlayPremiumUnlockAnimation().Forget();
    }

    private sealed record Benefit(Transform Picture, string Description, Transform Target, Action? Grant);
}

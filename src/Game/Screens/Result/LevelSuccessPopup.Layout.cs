/*
 * Builds the framed popup that rates a won level: a row of three stars, the score in a well, a
 * continue button and confetti. Add creates the parts first and hands them to the component in the
 * Finish callback, where the fields used by the popup's other half are set.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class LevelSuccessPopup
{
    private Animator m_starAnimator = null!;
    private ParticleSystem[] m_starParticles = [];
    private ParticleSystem m_wellDoneParticle = null!;
    private UiText m_scoreText = null!;
    private LoadingScreenInstance[] m_loadingScreens = [];

    public static LevelSuccessPopup Add(Transform parent, Camera camera)
    {
        PopupKit kit = PopupKit.Framed(parent, "Success", "Well Done!", Hue.Green);
        RectTransform stars = kit.Body.AddRect("Stars", Vector2.Zero, new Vector2(PopupKit.InnerWidth, 340f));
        // The order counts: OnStarEvent picks a burst by the position of the event's name in
        // s_starEvents.
        ParticleSystem[] bursts =
        [
            AddStar(stars, 1, new Vector2(-280f, -30f), 240f),
            AddStar(stars, 2, new Vector2(0f, 20f), 300f),
            AddStar(stars, 3, new Vector2(280f, -30f), 240f),
        ];
        Animator animator = stars.AddAnimator("result/stars");
        kit.Body.AddText("Score", TextLook.Heading);
        UiText score = kit.Body.AddWell(new Vector2(480f, 130f)).AddText("", TextLook.Number.Sized(76f), width: 440f);
        kit.AddActionButton("Continue");
        ParticleSystem confetti = ResultParts.AddParticles(stars, "effects/confetti", Vector2.Zero);
        return kit.Finish<LevelSuccessPopup>(p =>
        {
            p.m_starAnimator = animator;
            p.m_starParticles = bursts;
            p.m_wellDoneParticle = confetti;
            p.m_scoreText = score;
            // An array because the button's handler draws one at random; with a single entry it is
            // always this one.
            p.m_loadingScreens = [LoadingScreenInstance.Add(parent, camera)];
        });
    }

    private static ParticleSystem AddStar(Transform stars, int number, Vector2 place, float size)
    {
        stars.AddIcon("ui/star_empty", size, place);
        // The full star has the same place and size as the empty one and covers it exactly; only
        // the full one is given a numbered name.
        stars.AddIcon("ui/star_full", size, place).SceneObject.Name = "Star" + LevelPopupParts.Digits(number);
        return ResultParts.AddParticles(stars, "effects/ticket_arrived", place);
    }
}

/*
 * Shows one picture of the town and slides to the next on demand. TravelOn starts the Travel
 * routine, which moves the index on, waits for the new texture, pushes the old picture out to the
 * left while the new one follows from the right, and destroys the old one. Show builds each
 * picture with its scenery as children, so they move together. IsTravelling keeps a second journey
 * from starting meanwhile.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>The town behind the board. One travels from place to place in a circle.</summary>
internal sealed class TownView : Component
{
    private const float TravelSeconds = 0.8f;

    /// <summary>The pictures reach a little beyond the tallest view, so that they needn't be in its middle.</summary>
    private const float Overlap = 1.03f;

    private static readonly string[] s_places = ["town/morning_quay", "town/market_square", "town/garden_bridge", "town/evening_harbour"];

    private int m_place;
    private Transform m_picture = null!;

    public bool IsTravelling { get; private set; }

    public void TravelOn()
    {
        if (!IsTravelling)
            StartRoutine(Travel());
    }

    protected override void OnCreated() => m_picture = Show(Load());

    private TownPlace Load() => EngineHost.Current.Assets.Get<TownPlace>(s_places[m_place]);

    private IEnumerator Travel()
    {
        // Set before the wait for the texture, so calls during loading are ignored too.
        IsTravelling = true;
        // Wraps around: after place 3 comes place 0.
        m_place = (m_place + 1) % s_places.Length;
        TownPlace place = Load();
        // Drawing a picture that is still being read would make everybody wait.
        for (Task reading = place.Background.Texture!.Prepare(); !reading.IsCompleted;)
            yield return null;

        Transform old = m_picture;
        // It appears at the middle, but the loop moves it aside before the first yield.
        m_picture = Show(place);
        // The same width that Show gives each picture, so the two stay edge to edge.
        float width = ViewCamera.Main.WorldSize.X * Overlap;
        for (float time = 0f; time < TravelSeconds; time += EngineHost.Current.Clock.DeltaTime)
        {
            float way = width * KeyEase.Smooth.Evaluate(time / TravelSeconds);
            old.LocalPosition = new Vector3(-way, 0f, 0f);
            m_picture.LocalPosition = new Vector3(width - way, 0f, 0f);
            yield return null;
        }

        // The loop ends without a step at the full time, so the last bit of way is made up here.
        m_picture.LocalPosition = Vector3.Zero;
        old.SceneObject.Destroy();
        IsTravelling = false;
    }

    private Transform Show(TownPlace place)
    {
        SceneObject picture = new(place.Name, Transform);
        // Fits the width: a view 10 wide and a picture 20 wide give 0.515, which makes the picture
        // 10.3 wide.
        float scale = ViewCamera.Main.WorldSize.X / place.Background.Size.X * Overlap;
        picture.Transform.LocalScale = new Vector3(scale, scale, 1f);
        picture.AddComponent<SpriteRenderer>(r => r.Sprite = place.Background);
        for (int i = 0; i < place.Scenery.Length; i++)
            Scenery.Add(picture.Transform, place.Background, place.Scenery[i], SpriteRenderer.DefaultMaterial, i + 1);
        return picture.Transform;
    }
}

/*
 * Keeps the index of the chosen place and brings the globe, the header and the light ring into
 * line with it. Buttons and taps both end in Choose, which stores the index and calls
 * UpdateLocation; that sets the texts, gives Rotation its new target angles and starts the ring.
 * The globe then turns by itself in the updates of RotateWithInput. Both materials share the scan
 * values, so these are written through SetOnBoth.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>A place on the globe. The name is its key, the pretty name what the player reads.</summary>
public readonly record struct Location(string Name, string PrettyName, float LatitudeDegrees, float LongitudeDegrees);

/// <summary>A globe on which one of several places is chosen, by two buttons or by a tap near it.</summary>
public sealed partial class WorldUIManager : Component
{
    private static readonly int s_scanOrigin = ShaderProperty.Id("_ScanOrigin");
    private static readonly int s_scanRadius = ShaderProperty.Id("_ScanRadius");
    private static readonly int s_scanLength = ShaderProperty.Id("_ScanLength");

    private readonly Dictionary<string, Transform> m_locationTransforms = [];
    private readonly Material m_earthMaterial = new(Shaders.Globe);
    private readonly Material m_landmarkMaterial = new(Shaders.Globe);
    private Location[] m_locations = [];
    private Camera m_camera = null!;
    private Transform m_worldRootTransform = null!;
    private UiText m_locationNameText = null!;
    private UiText m_locationProgressPercentageText = null!;
    private ProgressBarBase m_locationProgress = null!;
    private int m_currentSelectionIndex;
    private TweenHandle m_materialTween;

    public RotateWithInput Rotation { get; private set; } = null!;

    /// <summary>As a share of the view.</summary>
    public float LocationClickViewportMaxDistance { get; set; } = 0.08f;

    public JTEase MaterialEffectEase { get; set; } = JTEase.InQuad;

    public float MaterialEffectDuration { get; set; } = 1.25f;

    /// <summary>
    /// Names the scene object only; m_locationTransforms is keyed by the bare name.
    /// </summary>
    public static string GetLocationTransformName(string locationName) => "Location_" + locationName;

    public void OnLeftButtonClicked() => Choose(m_currentSelectionIndex - 1);

    public void OnRightButtonClicked() => Choose(m_currentSelectionIndex + 1);

    /// <summary>Chooses the nearest place on the near side, if it is near enough.</summary>
    public void OnPointerClick(Vector2 pixel)
    {
        Vector2 tap = pixel / EngineHost.Current.View.Size;
        (int nearest, float least) = (-1, LocationClickViewportMaxDistance);
        for (int i = 0; i < m_locations.Length; i++)
        {
            Vector3 marker = m_locationTransforms[m_locations[i].Name].Position;
            // Distance is in shares of the view, each axis by its own size: at 0.08, a view of
            // 1000 by 2000 accepts less than 80 pixels sideways or 160 up and down.
            float distance = Vector2.Distance(tap, m_camera.WorldToViewport(marker).AsVector2());
            // Negative Z faces the viewer. The margin of 0.05 still admits markers up to about 3
            // degrees behind the rim. On equal distances the earlier place wins.
            if (Vector3.Normalize(marker - m_worldRootTransform.Position).Z <= 0.05f && distance < least)
                (nearest, least) = (i, distance);
        }

        if (nearest >= 0)
            Choose(nearest);
    }

    public int GetCurrentIndex() => m_currentSelectionIndex;

    /// <summary>
    /// Needs at least one location, or the array access throws. Progress goes back to 0 here, so a
    /// caller that has a value must set it afterwards.
    /// </summary>
    public void UpdateLocation()
    {
        Location location = m_locations[GetCurrentIndex()];
        SetLocationText(location.PrettyName);
        SetLocationProgress(0f);
        Vector3 marker = m_locationTransforms[location.Name].Position;
        UpdateMaterialEffect(marker, Rotation.FaceCamera(marker));
    }

    /// <summary>Spreads a ring of light from the point, the later the further the globe has to turn.</summary>
    public void UpdateMaterialEffect(Vector3 worldPos, float deltaAngle)
    {
        // Two running tweens would write the same scan values in turn.
        m_materialTween.Kill();
        // Stored in the frame of the root, which turns with the globe, so the ring stays centred
        // on its marker during the turn.
        SetOnBoth(s_scanOrigin, new Vector4(m_worldRootTransform.ToLocalPoint(worldPos), 0f));
        // Clears the old ring at once, because the new tween may wait before its first step.
        SetScan(0f, 0f);
        // The delay grows with the turn: 90 degrees give 0.5, 180 or more give 1. Halfway through,
        // the radius is 0.7 and the length 0.255; they end at 1.4 and 0.5. Clamping the share
        // holds these ends even with an ease that overshoots.
        m_materialTween = JobTweenExt.JTFloat(0f, 1f, MaterialEffectDuration, MaterialEffectEase, (_, share) =>
            SetScan(Math.Clamp(share, 0f, 1f) * 1.4f, 0.01f + (Math.Clamp(share, 0f, 1f) * 0.49f))).SetDelay(Math.Clamp(deltaAngle / 180f, 0f, 1f));
    }

    public void SetLocationText(string content) => m_locationNameText.Text = content;

    public void SetLocationProgress(float progress)
    {
        progress = Math.Clamp(progress, 0f, 1f);
        m_locationProgress.SetProgress(progress, 0);
        // The cast drops the fraction, so the factor slightly above 100 keeps a value a hair under
        // a whole percent from losing it; 0.999 still shows 99%.
        m_locationProgressPercentageText.Text = $"{(int)(progress * 100.01f)}%";
    }

    protected override void OnEnabled() => UpdateLocation();

    protected override void OnDestroyed() => m_materialTween.Kill();

    private void Choose(int index)
    {
        // The buttons can ask for -1 or for the length of the array, so the index goes through
        // WrapIndex before it is used.
        m_currentSelectionIndex = MathExtensions.WrapIndex(index, m_locations.Length);
        UpdateLocation();
    }

    private void SetScan(float radius, float length)
    {
        SetOnBoth(s_scanRadius, new Vector4(radius));
        SetOnBoth(s_scanLength, new Vector4(length));
    }

    private void SetOnBoth(int property, Vector4 value)
    {
        m_earthMaterial.Set(property, value);
        m_landmarkMaterial.Set(property, value);
    }
}

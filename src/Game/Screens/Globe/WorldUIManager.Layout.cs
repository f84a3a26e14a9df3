/*
 * Builds the globe in code: its meshes, its markers, the header and the wiring between them. Add
 * creates the root switched off, AddWorld fills the marker dictionary and sets the root transform,
 * and AddHeader hands the transforms to RotateWithInput and hooks up taps and buttons. Switching
 * the root on runs OnEnabled, which shows the selected place, so the fields it reads must be set
 * by then. The ball is modelled with radius one and scaled up by the root.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class WorldUIManager
{
    private const float Radius = 3.8f;

    /// <summary>Adds the globe at the origin of the world.</summary>
    public static WorldUIManager Add(Transform parent, Camera camera, Location[] locations)
    {
        SceneObject root = new("Globe", parent, isActive: false);
        WorldUIManager globe = root.AddComponent<WorldUIManager>(g =>
        {
            g.m_locations = locations;
            g.m_camera = camera;
        });
        // AddWorld runs as an argument, so m_worldRootTransform is set before the body of
        // AddHeader reads it.
        globe.AddHeader(root.Transform.AddScreen("WorldHeader", CanvasOrder.Page).Transform, globe.AddWorld());
        root.SetActive(true);
        return globe;
    }

    /// <summary>
    /// Gives a unit vector, with the viewer on the side of negative Z: latitude and longitude 0
    /// give (0, 0, -1), longitude 90 gives (1, 0, 0) and latitude 90 gives (0, 1, 0).
    /// </summary>
    private static Vector3 GetDirection(float latitudeDegrees, float longitudeDegrees)
    {
        (float up, float across) = MathF.SinCos(float.DegreesToRadians(latitudeDegrees));
        (float right, float near) = MathF.SinCos(float.DegreesToRadians(longitudeDegrees));
        return new Vector3(across * right, up, -across * near);
    }

    /// <param name="place">Where a marker stands on the globe; the globe itself has none.</param>
    private static void AddBall(Transform node, Material material, int rings, Vector3? place = null)
    {
        Mesh mesh = new("Ball");
        // One column more than there are steps around, so that longitude 360 has vertices of its
        // own on top of those at 0. With 10 rings that makes 11 rows of 21, 231 vertices in steps
        // of 18 degrees.
        int columns = (2 * rings) + 1;
        for (int i = 0; i < (rings + 1) * columns; i++)
        {
            (int ring, int column) = Math.DivRem(i, columns);
            Vector3 point = GetDirection((180f * ring / rings) - 90f, 180f * column / rings);
            Vector3 onGlobe = place ?? point;
            // The last two values carry a point on the globe: for the globe each vertex's own, for
            // a marker its centre, the same on all its vertices.
            mesh.Vertices.Add(new Vertex(point, Color.White, onGlobe.AsVector2(), new Vector2(onGlobe.Z, 0f)));
            // The last row and the last column only close the cells before them and start none.
            if (ring < rings && column < columns - 1)
                mesh.Indices.AddRange([i, i + 1, i + columns + 1, i, i + columns + 1, i + columns]);
        }

        mesh.MarkChanged();
        node.SceneObject.AddComponent<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, material));
    }

    private Transform AddWorld()
    {
        m_worldRootTransform = new SceneObject("WorldRoot", Transform).Transform;
        m_worldRootTransform.LocalScale = new Vector3(Radius);
        SetOnBoth(ShaderProperty.Id("_Ball"), new Vector4(0f, 0f, Radius, 0f));
        m_landmarkMaterial.Set(ShaderProperty.Id("_Paint"), Color.FromHex("#f03a48"));
        Transform world = new SceneObject("World", m_worldRootTransform).Transform;
        AddBall(world, m_earthMaterial, rings: 40);
        foreach (Location location in m_locations)
        {
            Transform marker = new SceneObject(GetLocationTransformName(location.Name), world).Transform;
            (marker.LocalPosition, marker.LocalScale) = (GetDirection(location.LatitudeDegrees, location.LongitudeDegrees), new Vector3(0.05f));
            // Add throws on a repeated key, so each location needs a name of its own.
            m_locationTransforms.Add(location.Name, marker);
            AddBall(marker, m_landmarkMaterial, rings: 10, marker.LocalPosition);
        }

        return world;
    }

    private void AddHeader(Transform screen, Transform world)
    {
        Rotation = screen.AddFill(default).SceneObject.AddComponent<RotateWithInput>(r =>
        {
            r.ObjectToRotate = m_worldRootTransform;
            r.LocalObjectToRotate = world;
            r.HorizontalRotationSpeed = 180f;
            r.VerticalRotationSpeed = 140f;
            // FaceCamera is held to these limits too: a place at latitude 60, longitude 0 asks for
            // a pitch of -60 and gets -35.
            r.MinPitch = -35f;
            r.MaxPitch = 35f;
        });
        Rotation.Tapped.Add(OnPointerClick);
        Transform header = screen.AddRect("Header", Vector2.Zero, Vector2.Zero).Pin(Alignment.Top, 0f, -180f);
        m_locationNameText = header.AddRibbon("");
        header.AddRoundButton("ui/arrow_left", place: new Vector2(-475f, -10f)).Clicked.Add(OnLeftButtonClicked);
        header.AddRoundButton("ui/arrow_right", place: new Vector2(475f, -10f)).Clicked.Add(OnRightButtonClicked);
        m_locationProgress = header.AddProgressBar(560f, new Vector2(0f, -150f), hasText: false);
        m_locationProgressPercentageText = m_locationProgress.Transform.AddText("", TextLook.Label.Sized(38f));
    }
}

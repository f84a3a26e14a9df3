/*
 * Plots the JTEase values as small graphs in a grid of four columns. Build sets up the camera and
 * the label canvas, then turns each enum value into a grid cell, from which both the curve's and
 * the label's place follow. AddCurve samples the ease into a line and sends a dot along it with
 * two endless tweens.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Every ease as a curve over time, with a dot that runs along it.</summary>
internal static class EasesPage
{
    private const int Columns = 4;
    private const float ViewWidth = 10f;
    private const float PassSeconds = 2f;
    private const int CurvePoints = 60;

    private static readonly Vector2 s_pitch = new(2.4f, 2.05f);
    private static readonly Vector2 s_curveSize = new(1.7f, 0.9f);
    private static readonly Color s_axis = new(1f, 1f, 1f, 0.2f);
    private static readonly string[] s_dots = ["board/heart_red", "board/drop_blue", "board/leaf_green", "board/star_yellow", "board/flower_pink"];

    [GalleryPage("eases")]
    public static void Build()
    {
        ViewCamera.Add(ViewWidth).Background = UiParts.NightBlue;
        Transform canvas = UiParts.AddCanvas("Names", ViewCamera.Main).Transform;
        JTEase[] eases = Enum.GetValues<JTEase>();
        // Rounds up, so that a part-filled last row counts: 9 eases give (9 + 3) / 4 = 3 rows.
        int rows = (eases.Length + Columns - 1) / Columns;
        foreach (JTEase ease in eases)
        {
            // The enum's number picks the cell, so the grid has no gaps only while the values run
            // on from 0. The row is negated to let later rows lie lower.
            Vector2 cell = new((int)ease % Columns, -((int)ease / Columns));
            // Centres the grid on the origin. With 3 rows the centre is (1.5, -1), so cell (0, 0)
            // becomes (-1.5, 1) and, times the pitch, (-3.6, 2.05).
            Vector2 middle = (cell - new Vector2(Columns - 1, 1 - rows) / 2f) * s_pitch;
            AddCurve(ease, middle - (s_curveSize / 2f));
            Vector2 label = middle - new Vector2(0f, s_curveSize.Y * 1.05f);
            canvas.AddText(ease.ToString(), label * Canvas.ReferenceWidth / ViewWidth, 34f, UiParts.OnBlue);
        }
    }

    private static void AddCurve(JTEase ease, Vector2 origin)
    {
        Vector3 Place(float x, float y) => new(origin + (new Vector2(x, y) * s_curveSize), 0f);

        PageParts.AddLine([Place(0f, 0f), Place(1f, 0f)], 0.02f, s_axis);
        PageParts.AddLine([Place(0f, 1f), Place(1f, 1f)], 0.02f, s_axis);
        // One point more than there are segments, so that t reaches both 0 and 1.
        Vector3[] curve = new Vector3[CurvePoints + 1];
        for (int i = 0; i < curve.Length; i++)
        {
            float t = i / (float)CurvePoints;
            curve[i] = Place(t, JTNativeEaseFunctions.Evaluate(ease, t));
        }

        PageParts.AddLine(curve, 0.05f, UiParts.Cream);
        Transform dot = PageParts.AddSprite(s_dots[(int)ease % s_dots.Length], origin, 0.38f);
        // Only the Y tween is given the ease. Both must last equally long and restart together, or
        // the dot would leave the drawn curve.
        dot.JTMoveX(Place(1f, 1f).X, PassSeconds).SetLoops(TweenLoopType.Restart, -1);
        dot.JTMoveY(Place(1f, 1f).Y, PassSeconds, ease).SetLoops(TweenLoopType.Restart, -1);
    }
}

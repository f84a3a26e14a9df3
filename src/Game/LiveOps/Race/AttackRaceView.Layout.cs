/*
 * Builds the race screen from code and hands its parts to the view. The bank with title, prizes,
 * progress bar and clock is pinned to the top, and the river below it is the parent of the lanes,
 * which a vertical layout stacks from the top. The lanes themselves are created later from
 * EntryPrefab, when the view is initialized.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

public sealed partial class AttackRaceView
{
    private const float BankHeight = 745f;

    public static AttackRaceView Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Race screen", CanvasOrder.EventPage);
        canvas.Transform.AddFill(Color.FromHex("#3fa4ec"));
        RectTransform root = canvas.Transform.AddArea("Safe area");
        root.SceneObject.AddComponent<SafeArea>();
        RectTransform river = root.AddArea("River", new Padding(0f, 0f, BankHeight, 0f));
        // Kept out of the layout, or the group would place the water like a lane. The negative
        // padding lets it reach beyond the river's own area.
        river.AddImage("race/water", Vector2.Zero).Stretch(new Padding(0f, 0f, -10f, -100f)).OutsideLayout();
        river.SceneObject.AddComponent<VerticalLayoutGroup>(static lanes =>
        {
            lanes.ControlsWidth = true;
            lanes.ControlsHeight = true;
            lanes.Alignment = Alignment.Top;
        });
        Transform bank = root.AddImage("race/bank", Vector2.Zero).Pin(Alignment.Top, 0f, -380f).Transform;
        bank.AddRibbon("Attack Race", Hue.Red, new Vector2(0f, 260f), 760f);
        // OnCreated switches Canvas off and may create lanes, so the fields set here must be in
        // place by the time it runs.
        return canvas.SceneObject.AddComponent<AttackRaceView>(view =>
        {
            view.Canvas = canvas;
            view.EntryPrefab = AttackRaceEntry.Template;
            view.EntryParent = river;
            view.TournamentIcon = Kit.GetSprite("ui/race");
            view.InfoButton = bank.AddRoundButton("ui/info", place: new Vector2(-475f, 285f));
            view.ExitButton = bank.AddCloseButton(new Vector2(475f, 285f));
            bank.AddRays(520f, new Vector2(0f, 40f));
            // Kept in order of rank, because the view gives index 0 the reward of rank 1.
            view.m_prizes = [AddPrize(1, 0f, 200f), AddPrize(2, -240f, 160f), AddPrize(3, 240f, 140f)];
            RectTransform frame = bank.AddFrame(new Vector2(860f, 170f), new Vector2(0f, -225f));
            view.m_progressBar = frame.AddProgressBar(600f, new Vector2(0f, -2f));
            frame.AddIcon("ui/attack", 120f, new Vector2(-335f, 8f));
            frame.AddIcon("ui/race", 110f, new Vector2(350f, 8f));
            view.Timer = Clock.Add(frame, new Vector2(0f, 76f), 220f);
        });

        CollectIcon AddPrize(int rank, float x, float size)
        {
            // A bigger prize sits higher: size 200 gives 150 - 125 = 25, size 160 gives -5 and
            // size 140 gives -20.
            Vector2 place = new(x, (size * 0.75f) - 125f);
            CollectIcon prize = CollectIcon.Add(bank, size, place);
            bank.AddIcon($"ui/rank_{rank}", 84f, place + new Vector2(size * 0.42f, size * -0.3f)).IsPointerTarget = false;
            return prize;
        }
    }
}

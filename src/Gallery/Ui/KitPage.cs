/*
 * Shows the building blocks of screens on one page and a framed popup on another. Build fills a
 * scrolling list from top to bottom with rows of buttons, counters, inputs, list entries and
 * icons. BuildPopup goes through the usual steps of a PopupKit: frame, contents, finish, then
 * show.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The parts that screens are made of.</summary>
internal static class KitPage
{
    [GalleryPage("kit")]
    public static void Build()
    {
        Transform list = UiStage.Add(Color.FromHex("#fbf3e0")).AddScreen("Kit", CanvasOrder.Page).Transform.AddScrollList(28f, new Padding(24f)).Content;
        list.AddRibbon("The kit");
        // The variable is used again for each row, so what is added goes into the row made last.
        Transform row = list.AddRow();
        row.AddButton("Go on", Hue.Green, Kit.SmallButton);
        row.AddButton("Choose", Hue.Blue, Kit.SmallButton);
        row.AddButton("Leave", Hue.Red, Kit.SmallButton);
        // Only the width differs from the small button; the copy keeps its height.
        row.AddButton("Claim", Hue.Green, Kit.SmallButton with { X = 220f }).IsInteractable = false;
        row = list.AddRow();
        row.AddButton("900", icon: "ui/coin", size: Kit.NormalButton);
        row.AddRoundButton("ui/gear");
        row.AddRoundButton("ui/info", Hue.Violet);
        row.AddCloseButton();
        row.AddMedallion("ui/trophy").Transform.AddBadge("12", Hue.Blue, new Vector2(52f));
        row = list.AddRow(56f);
        // Takes the variable itself and not a fixed text, unlike the amounts beside it.
        row.AddPill("ui/coin", UserInventory.Default.GoldVariable, hasPlus: true);
        // The function answers 52 hours each time it is asked, so the time left does not run down.
        row.AddCountdown(() => TimeSpan.FromHours(52));
        row.AddBadge("2");
        row.AddBadge("1250", Hue.Blue);
        row = list.AddRow();
        row.AddSwitch("Bool_HintsEnabled");
        row.AddInputField("Your name", 560f);
        row.AddAvatar(1, 130f).SceneObject.AddComponent<ImageShinePlayer>();
        Button party = row.AddRoundButton("ui/star_full", Hue.Green);
        // The particles are created once, here, and a click only plays them again.
        party.Clicked.Add(party.Transform.AddParticles("effects/confetti").Play);
        list.AddProgressBar(800f).Show(35, 50);
        list.AddTabs(["World", "Country", "Friends"]);
        // The first entry is another player's, with the gold medal, the second the player's own,
        // with the silver one.
        foreach (bool isOwn in (bool[])[false, true])
        {
            Transform entry = list.AddListRow(isOwn).Transform;
            entry.AddIcon(isOwn ? "ui/medal_silver" : "ui/medal_gold", 124f).Pin(Alignment.Left, 80f, 4f);
            entry.AddText(isOwn ? "Robin" : "Osric", TextLook.Heading, new Vector2(-240f, 6f));
        }

        row = list.AddRow(12f);
        foreach (string reward in (string[])["gold_small", "gold_medium", "gold_large", "life_endless", "gift"])
            row.AddReward("ui/" + reward, "x2");
        // Each call makes a row of its own, with a size that suits the number and detail of its
        // pictures.
        AddIcons(list, 122f, "chest_wood chest_blue chest_red chest_violet chest_wood_open chest_blue_open chest_red_open chest_violet_open");
        AddIcons(list, 88f, "shield key attack build news race lock bank pencil tab_shop tab_map");
        AddIcons(list, 280f, "otter_neutral otter_cheering otter_afraid otter_face_neutral");
    }

    [GalleryPage("popup")]
    public static void BuildPopup()
    {
        Transform stage = UiStage.Add();
        PopupKit kit = PopupKit.Framed(stage, "Example", "Title");
        kit.AddPicture("ui/otter_cheering");
        kit.Body.AddParagraph("A popup is as high as what it holds, and has one green button at its foot.");
        Button action = kit.AddActionButton("Go on");
        // Finish returns the popup that the button has to close, so the click is connected only
        // after it.
        Popup popup = kit.Finish<Popup>();
        action.Clicked.Add(popup.ExitPopup);
        // Also leaves a button behind the popup, so that it can be opened again once closed.
        UiStage.Show(popup);
    }

    /// <summary>
    /// Names are parted by exactly one space: a second one would give an empty name and ask for the
    /// sprite "ui/".
    /// </summary>
    private static void AddIcons(Transform list, float size, string names)
    {
        Transform row = list.AddRow(4f);
        foreach (string name in names.Split(' '))
            row.AddIcon("ui/" + name, size);
    }
}

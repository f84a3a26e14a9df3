/*
 * Builds a row of a tile with a letter on it and a name to its right, and fills it for a player.
 * Add lays out the parts once and hands them to the component; SetUsername then derives letter,
 * name and tile colour from the same string, so a row can be given another player at any time.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>A name beside a tile with its first letter.</summary>
public sealed class UsernameView : Component
{
    private const float TileSize = 100f;
    private const float Gap = 24f;

    private UiText m_usernameText = null!;
    private UiText m_ppText = null!;
    private UiImage m_tile = null!;

    /// <param name="textParent">Takes the texts in place of the parent, and lies where that does.</param>
    public static UsernameView Add(Transform parent, Vector2 place = default, float width = 520f, Transform? textParent = null)
    {
        RectTransform root = parent.AddRect("User", place, new Vector2(width, TileSize));
        // Offsets count from the middle of the row. At width 520 the tile's centre is at -210, so
        // its place runs from -260 to -160.
        UiImage tile = root.AddImage("ui/rounded", new Vector2((TileSize - width) / 2f, 0f), new Vector2(TileSize - 8f));
        tile.Transform.AddIcon("ui/letter_frame", TileSize);
        Transform texts = textParent?.AddRect("User", place, Vector2.Zero) ?? root;
        UiText letter = texts.AddText("", TextLook.Number with { Color = Color.White }, tile.RectTransform.AnchoredPosition, TileSize - 20f);
        // At width 520 the name is 396 wide around 62, from -136 to 260, which leaves the gap of
        // 24 after the tile.
        UiText name = texts.AddText("", TextLook.Heading, new Vector2((TileSize + Gap) / 2f, 0f), width - TileSize - Gap);
        name.Alignment = Alignment.Left;
        // A player's name is shown as typed, without reading markup in it.
        name.Layout.IsRich = false;
        letter.Layout.IsRich = false;
        return root.SceneObject.AddComponent<UsernameView>(view =>
        {
            view.m_usernameText = name;
            view.m_ppText = letter;
            view.m_tile = tile;
        });
    }

    public void SetUsername(string username)
    {
        m_usernameText.Text = username;
        m_ppText.Text = UIUtility.GetProfilePictureLetter(username);
        m_tile.Color = Avatars.GetLetterColor(username);
    }
}

using System.Numerics;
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

    public static UsernameView Add(Transform parent, Vector2 place = default, float width = 520f)
    {
        RectTransform root = parent.AddRect("User", place, new Vector2(width, TileSize));
        UiImage tile = root.AddImage("ui/rounded", new Vector2((TileSize - width) / 2f, 0f), new Vector2(TileSize - 8f));
        tile.Color = Kit.PageBlue;
        tile.Transform.AddIcon("ui/letter_frame", TileSize);
        UiText name = root.AddText("", TextLook.Heading, new Vector2((TileSize + Gap) / 2f, 0f), width - TileSize - Gap);
        (name.Alignment, name.Layout.IsRich) = (Alignment.Left, false);
        return root.SceneObject.AddComponent<UsernameView>(view => (view.m_usernameText, view.m_ppText) = (name, tile.Transform.AddText("", TextLook.Label, width: TileSize)));
    }

    public void SetUsername(string username) => (m_usernameText.Text, m_ppText.Text) = (username, UIUtility.GetProfilePictureLetter(username));
}

/*
 * Makes one tile of the picture grid, with its frame, check mark and press feedback. Add builds
 * it, Initialize gives it picture and limit, and a press goes through Choose to OnSelected. The
 * popup answers by calling SetFrame on all its tiles.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Social;

/// <summary>One picture among those that the player chooses from.</summary>
public sealed class PlayerProfilePictureSelector : Component
{
    private UiImage m_picture = null!;
    private UiImage m_frame = null!;
    private SceneObject m_mark = null!;
    /// <summary>
    /// 0 until SetPicture runs, so earlier presses are ignored.
    /// </summary>
    private int m_limit;

    /// <summary>Raised with its place among its siblings, if that is below the limit.</summary>
    public event Action<int>? OnSelected;

    public void Initialize(Sprite picture, bool isChosen, int limit, bool isSelectable)
    {
        // Switches only the press animation; whether a press counts is decided by the limit in
        // Choose.
        SceneObject.GetComponent<ButtonScaleFeedback>()!.Enabled = isSelectable;
        SetPicture(picture, limit);
        SetFrame(isChosen);
    }

    public void SetPicture(Sprite picture, int limit)
    {
        m_picture.Sprite = picture;
        m_limit = limit;
        // With a limit of 6, places 0 to 5 are opaque and those from 6 on are dimmed.
        m_picture.SetAlpha(Transform.SiblingIndex < limit ? 1f : 0.4f);
    }

    public void SetFrame(bool isChosen)
    {
        m_frame.Sprite = Kit.GetSprite(isChosen ? "avatars/frame_chosen" : "avatars/frame");
        m_mark.SetActive(isChosen);
    }

    internal static PlayerProfilePictureSelector Add(Transform grid, int index)
    {
        UiImage picture = grid.AddAvatar(index, 186f);
        // Relies on the frame being the avatar's first child.
        UiImage frame = picture.Transform.Children[0].SceneObject.GetComponent<UiImage>()!;
        SceneObject mark = picture.Transform.AddIcon("ui/check", 84f, new Vector2(66f, -62f)).SceneObject;
        mark.AddComponent<AnimateScaleOnEnable>(a =>
        {
            a.StartScale = Vector3.Zero;
            a.Duration = 0.25f;
        });
        PlayerProfilePictureSelector selector =
            picture.SceneObject.AddComponent<PlayerProfilePictureSelector>(s =>
            {
                s.m_picture = picture;
                s.m_frame = frame;
                s.m_mark = mark;
            });
        picture.AsButton().Clicked.Add(selector.Choose);
        // Initialize fetches this component without a null check, so it must be added here.
        picture.SceneObject.AddComponent<ButtonScaleFeedback>();
        return selector;
    }

    private void Choose()
    {
        if (Transform.SiblingIndex < m_limit)
            OnSelected?.Invoke(Transform.SiblingIndex);
    }
}

/*
 * Builds the character's picture in the HUD and the materials that clip him. Add puts three pieces
 * into one sorting group: a window at order 0 that marks a stencil bit, then the otter at 1 and a
 * rim at 2, both drawn where that bit is set. It then hooks mood and loop callbacks into the
 * animator's states and hands the settings and the puppet to the new view, whose other half uses
 * both without null checks.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <content>The otter in his round frame. Below, its rim hides him; above, he can reach out of it.</content>
public sealed partial class TopBarCharacterView
{
    /// <summary>A bit of the stencil. The board may use it too, since he keeps off the board.</summary>
    private const float Channel = 64f;

    /// <summary>From the middle of the frame to his belly.</summary>
    private const float BodyY = -104f;

    private static readonly Material s_window = MakeWindow();
    private static readonly Material s_inWindow = MakeInWindow();

    /// <param name="parent">In a canvas that lies below order 0 of the effects' layer.</param>
    internal static TopBarCharacterView Add(Transform parent, Vector2 place)
    {
        AssetStore assets = EngineHost.Current.Assets;
        SceneObject frame = parent.AddImage("hud/portrait", place).SceneObject;
        SceneObject inside = new("Character", frame.Transform);
        // Sprites and puppet are measured in world units but the frame lies in a canvas, so this
        // scale converts between the two.
        inside.Transform.LocalScale = new Vector3(UiImage.UnitsPerWorldUnit, UiImage.UnitsPerWorldUnit, 1f);
        inside.AddComponent<SortingGroup>(g => g.SortingLayer = SortingUtility.BoardEffect);
        AddPicture("window", s_window, order: 0);
        SkeletalAnimatorHelper otter = assets.Get<PuppetRig>("puppets/otter").Build(new SceneObject("Otter", inside.Transform));
        // The parent's scale multiplies this again, so the division leaves him 104 canvas units
        // below the frame's middle.
        otter.Transform.LocalPosition = new Vector3(0f, BodyY / UiImage.UnitsPerWorldUnit, 0f);
        otter.Renderer.Material = s_inWindow;
        otter.SortingGroup!.SortingOrder = 1;
        // With his material it is drawn in one go with him.
        AddPicture("rim", s_inWindow, order: 2);

        TopBarCharacterSettings settings = assets.Get<TopBarCharacterSettings>("character/top_bar");
        AddCallbacks(otter.Animator, settings);
        return frame.AddComponent<TopBarCharacterView>(view => (view.m_settings, view.m_mecanimHelper) = (settings, otter));

        void AddPicture(string name, Material material, int order) => new SceneObject(name, inside.Transform).AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = assets.Get<Sprite>("hud/otter/" + name);
            r.Material = material;
            r.SortingOrder = order;
        });
    }

    private static void AddCallbacks(Animator animator, TopBarCharacterSettings settings)
    {
        // The moods set the flags that a waiting loop checks before it acts: a wait begun in Rest
        // comes to nothing if he is in Slump or Cool when it ends.
        AddMood(isSad: false, isExcited: false, "Rest");
        AddMood(isSad: true, isExcited: false, "Slump");
        AddMood(isSad: false, isExcited: true, "Cool", "Proud", "Startle", "Afraid", "Relief", "Cheer", "Dance");
        animator.AddCallback("Rest", settings.Idle);
        animator.AddCallback("Sad", settings.Sad);

        void AddMood(bool isSad, bool isExcited, params ReadOnlySpan<string> states)
        {
            foreach (string state in states)
                animator.AddCallback(state, new TopBarCharacterMoodBehaviour(isSad, isExcited));
        }
    }

    private static Material MakeWindow()
    {
        Material material = new(Shaders.SpriteMask, "Character's window");
        material.Set(ShaderProperty.StencilWriteMask, Channel);
        return material;
    }

    private static Material MakeInWindow()
    {
        // Reference and read mask are both 64, so a pixel passes if its stencil has that bit,
        // whatever the others are: 65 passes, 1 doesn't.
        Material material = new(Shaders.Sprite, "Character");
        material.Set(ShaderProperty.StencilReference, Channel);
        material.Set(ShaderProperty.StencilReadMask, Channel);
        material.Set(ShaderProperty.StencilComparison, (float)StencilComparison.Equal);
        return material;
    }
}

/*
 * Checks when pictures that are read ahead get loaded, drawn and unloaded. Their pixels come from
 * callbacks that a test can make fail or wait, and WaitForLoads lets pending reads finish before
 * the result is looked at, so that it doesn't hang on the timing of other threads. The loaded
 * state, the pixels to upload and the recorded draw calls show the outcome.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Tests.Ui;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Graphics;

public sealed class TextureMemoryTests
{
    [Fact]
    public void What_lay_unseen_for_longest_is_given_back_until_it_is_drawn_again()
    {
        using HeadlessHost game = new();
        new SceneObject("camera").AddComponent<Camera>();
        // Two of them are more than the budget.
        Texture[] textures = [.. "abc".Select(static name => new Texture(name.ToString(), 4096, 4096, static _ => { }) { ReadsAhead = true })];
        SpriteRenderer picture = new SceneObject("picture").AddComponent<SpriteRenderer>();
        Show(picture, 0);
        Assert.Equal("a", Loaded());
        Show(picture, 1);
        Assert.Equal("b", Loaded());

        // What is on the screen stays, whatever the budget says.
        SpriteRenderer second = new SceneObject("second").AddComponent<SpriteRenderer>();
        Show(second, 2);
        game.Host.Display.UnloadUnused();
        // At four bytes a pixel b and c take 64 MiB each, and both are in view.
        Assert.Equal("bc", Loaded());
        second.Enabled = false;
        Show(picture, 0);
        Assert.Equal("a", Loaded());

        void Show(SpriteRenderer renderer, int texture)
        {
            renderer.Sprite = new Sprite("picture", textures[texture], new Rect(0f, 0f, 100f, 100f));
            game.Host.Assets.WaitForLoads();
            // 200 frames are about 3.3 seconds, time enough for what went out of view to be given
            // back.
            game.Step(200);
        }

        string Loaded() => string.Concat(textures.Where(static t => t.IsLoaded).Select(static t => t.Name));
    }

    [Fact]
    public void A_picture_that_could_not_be_read_is_left_out_until_it_comes_into_view_again()
    {
        using HeadlessHost game = new();
        new SceneObject("camera").AddComponent<Camera>();
        bool canRead = false;
        Texture texture = new("late", 1, 1, pixels => pixels.Fill(canRead ? (byte)9 : throw new IOException("It is in use."))) { ReadsAhead = true };
        SpriteRenderer picture = new SceneObject("picture").AddComponent<SpriteRenderer>();
        picture.Sprite = new Sprite("picture", texture, new Rect(0f, 0f, 1f, 1f));
        Assert.Equal(0, Look());
        // One error in 51 frames shows that the failed read isn't repeated while the picture stays
        // in view. Taking it also keeps Dispose from failing the test.
        Assert.Equal("The picture late can't be read", Assert.Single(game.TakeErrors()).Message);

        canRead = true;
        // The read would succeed now, but the picture hasn't left the view yet.
        Assert.Equal(0, Look());
        picture.Enabled = false;
        Look();
        picture.Enabled = true;
        Assert.Equal(9, Look());

        byte Look()
        {
            // This frame brings the picture into view, or out of it, before the loads are awaited.
            game.Step();
            game.Host.Assets.WaitForLoads();
            game.Step(50);
            return texture.PixelsToUpload[0];
        }
    }

    [Fact]
    public void A_screen_comes_into_view_with_all_of_its_pictures_and_no_frame_waits_for_them()
    {
        using UiScene scene = new();
        using ManualResetEventSlim canRead = new();
        // The read blocks until the event is set, which only Read does, between frames. A frame
        // that waited for the picture would therefore hang the test.
        Texture late = new("late", 1, 1, _ => canRead.Wait()) { ReadsAhead = true };
        Texture later = new("later", 1, 1, _ => canRead.Wait()) { ReadsAhead = true };
        UiImage image = UiScene.Add<UiImage>(scene.Canvas, "image", Vector2.Zero, new Vector2(50f));
        UiScene.Add<UiImage>(scene.Canvas, "plain", Vector2.Zero, new Vector2(50f));
        image.Sprite = new Sprite("late", late, new Rect(0f, 0f, 1f, 1f));
        scene.Canvas.Enabled = false;
        scene.Canvas.Enabled = true;
        // The plain image has nothing to load, yet it waits for its neighbour.
        Assert.Equal([], Drawn());
        Read();
        Assert.Equal([late, Texture.White], Drawn());

        // Nor does a picture leave before the next one is there.
        image.Sprite = new Sprite("later", later, new Rect(0f, 0f, 1f, 1f));
        Assert.Equal([late, Texture.White], Drawn());
        Read();
        Assert.Equal([later, Texture.White], Drawn());

        void Read()
        {
            // Setting comes first, or the wait for the loads would never end. The reset comes
            // last, so that the next read blocks again.
            canRead.Set();
            scene.Host.Host.Assets.WaitForLoads();
            canRead.Reset();
        }

        Texture[] Drawn()
        {
            scene.Host.Step();
            return [.. ((RecordingDevice)scene.Host.Platform.GraphicsDevice).Passes.SelectMany(static pass => pass.List.Calls.ToArray()).Select(static call => call.Texture)];
        }
    }
}

using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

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
        Assert.Equal("bc", Loaded());
        second.Enabled = false;
        Show(picture, 0);
        Assert.Equal("a", Loaded());

        void Show(SpriteRenderer renderer, int texture)
        {
            renderer.Sprite = new Sprite("picture", textures[texture], new Rect(0f, 0f, 100f, 100f));
            game.Step();
        }

        string Loaded() => string.Concat(textures.Where(static t => t.IsLoaded).Select(static t => t.Name));
    }
}

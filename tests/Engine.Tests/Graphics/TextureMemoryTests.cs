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
        Array.ForEach(textures, Show);
        Assert.Equal("abc", Loaded());

        game.Host.Display.UnloadUnused();
        Assert.Equal("c", Loaded());

        Show(textures[0]);
        Assert.Equal("ac", Loaded());
        game.Host.Display.UnloadUnused();
        Assert.Equal("a", Loaded());

        void Show(Texture texture)
        {
            picture.Sprite = new Sprite("picture", texture, new Rect(0f, 0f, 100f, 100f));
            game.Step();
        }

        string Loaded() => string.Concat(textures.Where(static t => t.IsLoaded).Select(static t => t.Name));
    }
}

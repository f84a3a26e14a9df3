/*
 * Loads all content of the listed kinds and checks that it fits the code. Data classes and pools
 * are registered first, then assets are loaded, component data is filled into bare objects, and
 * any error or warning logged on the way fails the test. Finally the methods named by animation
 * events are compared with those the game marks as callable.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Content;

public sealed class ContentTests
{
    [Fact]
    public void Everything_in_the_content_folder_loads_without_a_fault()
    {
        using HeadlessHost headless = new();
        EngineHost host = headless.Host;
        Assembly game = Assembly.Load("Tallbrook.Game");
        // Both assemblies must be registered before data assets are loaded, since their classes
        // come from there.
        host.Data.Register(typeof(Variable).Assembly);
        host.Data.Register(game);
        BoardPools.Register(host.Assets);
        IReadOnlyList<EngineObject>[] kinds =
        [
            host.Assets.GetAll<Sprite>(), host.Assets.GetAll<Font>(), host.Assets.GetAll<AudioClip>(),
            host.Assets.GetAll<AnimationClip>(), host.Assets.GetAll<AnimatorController>(), host.Assets.GetAll<DataAsset>(),
        ];
        // Without this an empty or missing folder would pass, because a check over no assets
        // succeeds.
        Assert.All(kinds, Assert.NotEmpty);

        // Which class the data of components is for shows only here. Their constructors may need a scene.
        ILookup<string, Type> components = new[] { typeof(Variable).Assembly, game }.SelectMany(static a => a.GetTypes())
            .Where(static t => t.IsSubclassOf(typeof(Component))).ToLookup(static t => t.Name);
        Assert.All(host.Assets.GetAll<ComponentData>(), data => data.Fill((Component)RuntimeHelpers.GetUninitializedObject(Assert.Single(components[data.Name]))));
        Assert.Empty(headless.TakeErrors(LogLevel.Warning));

        // Game logic waits for these calls, so a wrong name would stop a level.
        HashSet<string> callable = [.. game.GetTypes().SelectMany(t => t.GetMethods()).Where(m => m.IsDefined(typeof(DesignerCallableAttribute))).Select(m => m.Name)];
        // Clips inside animator controllers are added to the separately loaded ones, so that their
        // events are checked too.
        IEnumerable<AnimationClip> clips = host.Assets.GetAll<AnimationClip>().Concat(host.Assets.GetAll<AnimatorController>().SelectMany(c => c.Clips));
        Assert.All(clips.SelectMany(c => c.Events.ToArray()), e => Assert.Contains(e.Method, callable));
    }
}

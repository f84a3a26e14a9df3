using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Finds what draws an obstacle: its pooled object, its puppet, or a behaviour among the pooled object's references.</summary>
public static class ObstacleGraphics
{
    /// <summary>False for an item without a graphic, and for a graphic of another kind, which is logged.</summary>
    public static bool TryGet<T>(Item item, [NotNullWhen(true)] out T? part)
        where T : class => TryGet(item.IsValid && item.Data.HasGraphic ? item.Data.GHandle : default, out part);

    /// <inheritdoc cref="TryGet{T}(Item, out T)"/>
    public static bool TryGet<T>(GraphicHandle handle, [NotNullWhen(true)] out T? part)
        where T : class
    {
        part = null;
        if (!handle.IsValid || GameSession.Current is not { } session)
            return false;
        EngineObject? target = session.GraphicManager.GetGraphic(handle).Target;
        PoolObject? instance = target as PoolObject ?? (target as SkeletalAnimatorHelper)?.PoolObject;
        part = target as T ?? instance as T ?? instance?.GetReference<T>();
        if (part is null)
            EngineLog.Error($"The graphic {target} has no {typeof(T).Name}.");
        return part is not null;
    }
}

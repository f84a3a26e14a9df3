/*
 * Decides what each camera sees and in which order it is painted. Renderers enter and leave as
 * they start and stop running. For one camera, the visible ones are first collected as items into
 * m_items or into the lists of their sorting groups, then each list is sorted and painted, going
 * down into groups, and emptied for the next camera. Collecting also marks renderers as painted;
 * UpdateVisibility compares and resets these marks, so it belongs after the cameras of a frame.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>All running renderers, painted for one camera at a time in drawing order.</summary>
internal sealed class RenderQueue
{
    private readonly List<Renderer> m_renderers = [];
    private readonly List<QueueItem> m_items = [];
    private readonly List<Renderer> m_turned = [];

    public Vector3? SortAxis { get; set; }

    public void Add(Renderer renderer)
    {
        renderer.QueueIndex = m_renderers.Count;
        m_renderers.Add(renderer);
    }

    /// <summary>
    /// Moves the last renderer into the gap, so nothing is searched or shifted: taking out index 1
    /// of four puts the one from index 3 there. This relies on QueueIndex matching the list and
    /// leaves it in no particular order.
    /// </summary>
    public void Remove(Renderer renderer)
    {
        Renderer last = m_renderers[^1];
        last.QueueIndex = renderer.QueueIndex;
        m_renderers[renderer.QueueIndex] = last;
        m_renderers.RemoveAt(m_renderers.Count - 1);
        // Once out of the list, UpdateVisibility no longer reaches the renderer, so it is told
        // here that it is out of view.
        if (renderer.IsVisible)
            Turn(renderer);
    }

    public void Paint(Camera camera, Painter painter)
    {
        painter.Camera = camera;
        Collect(camera);
        Paint(m_items, painter);
    }

    /// <summary>Tells the renderers that came into view or left it since the last frame.</summary>
    public void UpdateVisibility()
    {
        foreach (Renderer renderer in m_renderers)
        {
            // Only gathered here, because the hooks that Turn sets off may add or remove
            // renderers, which would break the loop over m_renderers.
            if (renderer.IsVisible != renderer.WasPainted)
                m_turned.Add(renderer);
            renderer.WasPainted = false;
        }

        foreach (Renderer renderer in m_turned)
        {
            // The hook of another one may have switched it off, which told it already.
            if (renderer.IsRunning)
                Turn(renderer);
        }

        m_turned.Clear();
    }

    private static void Turn(Renderer renderer)
    {
        renderer.IsVisible = !renderer.IsVisible;
        renderer.SceneObject.NotifyVisible(renderer.IsVisible);
    }

    private void Collect(Camera camera)
    {
        Matrix4x4 worldToClip = camera.WorldToClip;
        Vector3 eye = camera.Transform.Position;
        // The camera's own axis goes first, then the one of the queue, then the camera's viewing
        // direction.
        Vector3 forward = camera.SortAxis ?? SortAxis ?? camera.Transform.ToWorldDirection(Vector3.UnitZ);
        foreach (Renderer renderer in m_renderers)
        {
            // Layer 3 is seen if bit 3 of the mask is set. HasPicture comes last since it may
            // start loading, which only what is in view should do.
            if ((camera.CullingMask >> renderer.SceneObject.Layer & 1) == 0 || !IsInView(renderer, worldToClip) || !HasPicture(renderer))
                continue;
            renderer.WasPainted = true;
            List<QueueItem> items = GroupAbove(renderer.Transform) is { } group ? Open(group) : m_items;
            for (int i = 0; i < renderer.Materials.Count; i++)
            {
                items.Add(new QueueItem(
                    renderer, i, renderer.SortingLayer, renderer.SortingOrder, renderer.Materials[i].EffectiveRenderQueue, Distance(renderer)));
            }
        }

        // Measured along the axis, not straight to the eye: 5 ahead and 12 aside counts as 5.
        float Distance(Component component) => Vector3.Dot(component.Transform.Position - eye, forward);

        // The group's own list, with the group in that of the group above from its first member on.
        List<QueueItem> Open(SortingGroup group)
        {
            // An empty list means that the group has yet to be placed for this camera, which holds
            // because painting empties it.
            if (group.Members.Count == 0)
            {
                // The search starts at the parent, or the group would find itself.
                SortingGroup? above = group.SortsAtRoot || group.Transform.Parent is null ? null : GroupAbove(group.Transform.Parent);
                (above is null ? m_items : Open(above)).Add(new QueueItem(
                    group, 0, group.SortingLayer, group.SortingOrder, Shader.DefaultRenderQueue, Distance(group)));
            }

            return group.Members;
        }
    }

    private static bool IsInView(Renderer renderer, in Matrix4x4 worldToClip)
    {
        Bounds bounds = renderer.Bounds.Transform(worldToClip);
        // Depth isn't tested, and a box that only touches the edge, such as X from 1 to 2, is out.
        return bounds.Min.X < 1f && bounds.Max.X > -1f && bounds.Min.Y < 1f && bounds.Max.Y > -1f;
    }

    /// <summary>What comes into view does so with its picture, which may take a few frames. What is in view stays there.</summary>
    private static bool HasPicture(Renderer renderer) =>
        renderer.IsVisible || renderer is not IPictured { Picture: { } picture } || EngineHost.Current.Display.Prepare(picture).IsCompleted;

    private static SortingGroup? GroupAbove(Transform? node)
    {
        for (; node is not null; node = node.Parent)
        {
            if (node.SceneObject.SortingGroup is { } group)
                return group;
        }

        return null;
    }

    private static void Paint(List<QueueItem> items, Painter painter)
    {
        CollectionsMarshal.AsSpan(items).Sort();
        foreach (QueueItem item in items)
        {
            if (item.Target is SortingGroup group)
                Paint(group.Members, painter);
            else
                Paint((Renderer)item.Target, item.MaterialIndex, painter);
        }

        items.Clear();
    }

    private static void Paint(Renderer renderer, int materialIndex, Painter painter)
    {
        // A failing renderer is logged and skipped; otherwise the lists would keep their items for
        // the next camera.
        try
        {
            renderer.Paint(painter, materialIndex);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, renderer);
        }
    }
}

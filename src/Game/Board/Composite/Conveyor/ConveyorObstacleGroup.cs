using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>The cases of one chain on their belt. Its <see cref="SlotGroup.Slots"/> are its path, which may leave cells out.</summary>
public sealed class ConveyorObstacleGroup(GameSession session, int chain, bool isClockwise) : TrayGroup(session, chain)
{
    private static readonly int s_damage = AnimatorHash.Of("damage");

    private readonly SpriteRendererPool m_spriteRendererPool = session.SceneDependencyContainer.Resolve<SpriteRendererPool>();
    private readonly List<SpriteMeshRenderer> m_meshRenderers = [];
    private readonly int m_width = session.Level.Width;

    /// <summary>Whether the ends of the path touch.</summary>
    public bool IsCircular() => Slots.Count > 0 && GetDirection(Slots[0], Slots[^1]) is var way && Math.Abs(way.X) + Math.Abs(way.Y) == 1;

    public Vector2Int GetDirection(int currentSlot, int prevSlot) =>
        new((currentSlot % m_width) - (prevSlot % m_width), (currentSlot / m_width) - (prevSlot / m_width));

    /// <summary>The path is that of the island with the lowest cell.</summary>
    public void CacheInitialSlotOrder()
    {
        Slots.Clear();
        if (ConveyorUtility.GetAllSolutions(Chain, Session.BoardManager) is not [List<int> path, ..])
        {
            EngineLog.Exception(new InvalidOperationException("No solutions found"));
            return;
        }

        Slots.AddRange(path);
        if (isClockwise)
            Slots.Reverse();
    }

    /// <summary>The straight runs of the path, each from its lowest cell on. A corner belongs to the run that reaches it.</summary>
    public List<List<int>> GetLines()
    {
        List<List<int>> lines = [];
        for (int start = 0, end; start < Slots.Count; start = end)
        {
            end = Math.Min(start + 2, Slots.Count);
            while (end < Slots.Count && GetDirection(Slots[end - 1], Slots[end]) == GetDirection(Slots[start], Slots[start + 1]))
                end++;
            lines.Add([.. Slots[start..end].Order()]);
        }

        return lines;
    }

    /// <summary>A closed belt has no ends at which its cases would be cut off.</summary>
    public void BuildMask(Material material)
    {
        if (IsCircular())
            return;
        foreach ((int index, List<int> line) in GetLines().Index())
            GenerateMask(line, GetDirection(line[0], line[^1]), removeStartOffset: index != 0, material);
    }

    public void UpdateMaterials(Material maskable, Material nonMaskable)
    {
        foreach (Item item in Items)
        {
            // No mask covers the cells that the path misses.
            if (ObstacleGraphics.TryGet(item, out PoolObject? suitcase))
                ConveyorObstacleController.SetMaterials(suitcase, IsCircular() || !Slots.Contains(item.Address.Slot) ? nonMaskable : maskable);
        }
    }

    public void PlayDamageAnimation()
    {
        foreach (int slot in Slots)
        {
            if (SlotToItemMap.TryGetValue(slot, out SlotItemMapEntry entry) && ObstacleGraphics.TryGet(entry.Item, out SkeletalAnimatorHelper? suitcase))
                suitcase.Animator.SetTrigger(s_damage);
        }
    }

    public override void ReleaseLook()
    {
        foreach (SpriteMeshRenderer renderer in m_meshRenderers)
        {
            Mesh mask = renderer.OverrideMesh!;
            m_spriteRendererPool.Release(renderer);
            mask.Destroy();
        }

        m_meshRenderers.Clear();
        base.ReleaseLook();
    }

    private void GenerateMask(List<int> line, Vector2Int dir, bool removeStartOffset, Material material)
    {
        // The line ascends whichever way the belt runs. From its other end the mask would leave out both end cells.
        Mesh mask = MaskMeshGenerator.Generate(line, dir, removeStartOffset, Session.BoardViewManager, isClockwise: false, addOffset: true);
        mask.Name = $"ConveyorMask_{m_meshRenderers.Count}";
        SpriteMeshRenderer renderer = m_spriteRendererPool.Rent();
        m_meshRenderers.Add(renderer);
        (renderer.SortingLayer, renderer.SortingOrder) = BoardOrder.Belt;
        (renderer.OverrideMesh, renderer.OverrideMaterial) = (mask, material);
        renderer.SetMaskMode(MaskMode.Mask, ConveyorLook.Channel);
        renderer.Transform.Position = Vector3.Zero;
    }
}

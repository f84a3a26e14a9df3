using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Spreads up to as many elements as it has over arcs, for example the rewards around a chest.</summary>
public sealed class CurvedLayoutGroup : Component
{
    private CurvedLayout m_layout;

    public Transform[] LayoutElements { get; set; } = [];

    /// <summary>What <see cref="ResetConfig"/> goes back to.</summary>
    public CurvedLayout DefaultLayout
    {
        get;
        set => field = m_layout = value;
    }

    /// <summary>How many elements <see cref="DebugPrepare"/> shows.</summary>
    public int DebugRewardCount { get; set; }

    /// <param name="angle">In degrees.</param>
    public static Vector3 GetPosition(float radius, float angle) => new(radius * FMath.Cos(angle), radius * FMath.Sin(angle), 0f);

    public void DebugPrepare() => Prepare(DebugRewardCount);

    /// <summary>Shows the first elements and puts them in their places.</summary>
    public void Prepare(int rewardCount)
    {
        for (int i = 0; i < LayoutElements.Length; i++)
            LayoutElements[i].SceneObject.SetActive(i < rewardCount);
        SetPositions();
    }

    /// <summary>Places the elements that are on.</summary>
    public void SetPositions()
    {
        Transform[] elements = [.. LayoutElements.Where(e => e.SceneObject.ActiveSelf)];
        for (int i = 0; i < elements.Length; i++)
            elements[i].LocalPosition = GetPosition(GetRadius(i), GetAngle(i, elements.Length));
    }

    /// <summary>Changes what is given, not 0 and not null.</summary>
    public void OverrideConfig(float initialRadius, float radiusIncrementByGroup, float angle, float angleOffset, int[]? elementsPerGroup) =>
        m_layout = new CurvedLayout(
            initialRadius != 0f ? initialRadius : m_layout.InitialRadius,
            radiusIncrementByGroup != 0f ? radiusIncrementByGroup : m_layout.RadiusIncrementByGroup,
            angle != 0f ? angle : m_layout.Angle,
            angleOffset != 0f ? angleOffset : m_layout.AngleOffset,
            elementsPerGroup ?? m_layout.ElementsPerGroup);

    public void ResetConfig() => m_layout = DefaultLayout;

    /// <summary>Elements beyond the last arc go on along the first one.</summary>
    public int GetGroupIndex(int elementIndex)
    {
        int end = 0;
        for (int group = 0; group < m_layout.ElementsPerGroup.Length; group++)
        {
            end += m_layout.ElementsPerGroup[group];
            if (elementIndex < end)
                return group;
        }

        return 0;
    }

    public float GetRadius(int elementIndex) => m_layout.InitialRadius + (m_layout.RadiusIncrementByGroup * GetGroupIndex(elementIndex));

    public float GetAngle(int elementIndex, int totalElementCount)
    {
        int group = GetGroupIndex(elementIndex);
        int start = m_layout.ElementsPerGroup.Take(group).Sum();
        // The last arc may hold fewer than it could.
        int count = Math.Min(m_layout.ElementsPerGroup[group], totalElementCount - start);
        float share = count == 1 ? 0.5f : (float)(elementIndex - start) / (count - 1);
        return ((share - 0.5f) * m_layout.Angle) + m_layout.AngleOffset;
    }
}

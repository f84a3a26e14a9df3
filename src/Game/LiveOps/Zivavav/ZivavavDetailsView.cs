/*
 * Shows the steps of the active collecting event as rows rented from a pool, and marks the current
 * one with a particle highlight. Initialize builds the rows for one event, RefreshEntryViews fills
 * them from the saved progress, and OnShow does both as needed before it scrolls to the current
 * row. The single highlight moves between the rows and this view, so it has to be taken back
 * before rows return to the pool.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>All steps of the collecting event as a ladder, the first at the bottom.</summary>
public sealed class ZivavavDetailsView : Component
{
    private ScrollView m_list = null!;
    private ParticleImage m_highlightVfx = null!;
    private DetailsEntry[] m_entries = [];
    /// <summary>
    /// The event that the rows were built for. It can differ from the controller's active one until
    /// the next showing.
    /// </summary>
    private ZivavavEvent? m_activeEvent;
    private bool m_isInitialized;

    private static ZivavavEvent? ActiveEvent => DI.TryResolve(out MainZivavavController? controller) ? controller!.ActiveEvent : null;

    /// <summary>Fills that rect.</summary>
    public static ZivavavDetailsView Add(RectTransform root) => root.SceneObject.AddComponent<ZivavavDetailsView>(view =>
    {
        view.m_list = root.AddArea("Window", new Padding(0f, 0f, 10f, 10f)).AddScrollList(0f);
        view.m_highlightVfx = root.AddParticles("rewards/glitter");
    });

    public void Initialize(bool overrideInitialized)
    {
        if (m_isInitialized && !overrideInitialized)
            return;
        m_isInitialized = true;
        // Takes the highlight off its row first, since it would otherwise go back to the pool as
        // that row's child.
        OnHide();
        foreach (DetailsEntry entry in m_entries)
            PrefabPool.TryReturnInstance(entry.SceneObject.GetComponent<PoolObject>());

        m_activeEvent = ActiveEvent;
        m_entries = new DetailsEntry[m_activeEvent?.Steps.Count ?? 0];
        // Rows are rented from the last step to the first, which puts the first at the bottom,
        // while the array stays in step order.
        for (int i = m_entries.Length - 1; i >= 0; i--)
            m_entries[i] = (DetailsEntry)DetailsEntry.Template.RentBelow(m_list.Content).CustomReference!;
        RefreshEntryViews();
        m_list.JumpTo(0f);
    }

    public void RefreshEntryViews()
    {
        if (m_activeEvent is not { } shown)
            return;
        // With targets of 10 and 20, progress 10 gives index 1, and so does the maximum of 30.
        int current = shown.GetStepIndex(ZivavavSave.Progress.Value);
        foreach ((int i, DetailsEntry entry) in m_entries.Index())
        {
            // With current at 1, rewards are locked from index 2 on, but the rows from index 1 on.
            entry.SetReward(shown.Steps[i].Rewards, isLocked: i > current, enableClick: false);
            entry.SetLineType(DetailsEntry.GetLineType(m_entries.Length, i));
            entry.SetLocked(i >= current);
            entry.SetIndex(i);
        }

        // Must follow the loop, which has just set the current row as locked.
        m_entries[current].CloseLockImage();
        MoveHighlight(m_entries[current].GlowVfxParent);
        m_highlightVfx.Play();
    }

    public void OnShow() => ShowAsync().Forget();

    public void OnHide()
    {
        if (m_entries.Length == 0)
            return;
        m_highlightVfx.Stop();
        MoveHighlight(Transform);
    }

    /// <summary>As far as the ends of the list allow.</summary>
    public void CenterContentChild(RectTransform viewTransform) => m_list.JumpTo(m_list.GetPositionOf(viewTransform));

    private void MoveHighlight(Transform parent)
    {
        m_highlightVfx.Transform.SetParent(parent, keepWorldPlace: false);
        m_highlightVfx.Transform.LocalPosition = Vector3.Zero;
    }

    private async Promise ShowAsync()
    {
        // The rows are built again only if the active event has changed since they were made.
        Initialize(overrideInitialized: ActiveEvent != m_activeEvent);
        if (m_activeEvent is not { } shown)
            return;
        RefreshEntryViews();
        EngineHost.Current.Ui.Layout.Rebuild(m_list.Content);
        RectTransform row = m_entries[shown.GetStepIndex(ZivavavSave.Progress.Value)].SceneObject.RectTransform;
        // The position is read after the rebuilt layout and a yield. The row may be gone by then,
        // hence the check.
        await Promise.Yield();
        if (row.Exists())
            CenterContentChild(row);
    }
}

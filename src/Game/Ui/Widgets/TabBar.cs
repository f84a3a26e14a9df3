/*
 * Keeps the index of the chosen tab. Clicks and callers both go through Choose, which stores the
 * index, redraws the slabs and only then raises Changed.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Ui;

/// <summary>A row of buttons of which one is chosen.</summary>
public sealed class TabBar : Component
{
    /// <summary>Raised with the new index.</summary>
    public DesignerEvent<int> Changed { get; } = new();

    public SoundingButton[] Tabs { get; set; } = [];

    public int Index { get; private set; }

    public void Choose(int index)
    {
        // Index starts at 0, so Choose(0) on a new bar raises nothing.
        if (Index == index)
            return;
        Index = index;
        Show();
        Changed.Invoke(index);
    }

    protected override void OnCreated()
    {
        // Tabs must be filled before creation, as handlers are attached only here.
        foreach ((int index, SoundingButton tab) in Tabs.Index())
            tab.Clicked.Add(() => Choose(index));
        Show();
    }

    private void Show()
    {
        for (int i = 0; i < Tabs.Length; i++)
            Tabs[i].Slab!.Sprite = Kit.GetSprite(i == Index ? "ui/tab_on" : "ui/tab_off");
    }
}

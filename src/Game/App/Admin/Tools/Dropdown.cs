using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

/// <summary>A button that shows one of several texts, and unfolds all of them to choose from.</summary>
public sealed class Dropdown : Component
{
    private const float ListHeight = 520f;

    private IReadOnlyList<string> m_options = [];
    private UiText m_caption = null!;
    private SceneObject m_list = null!;
    private Transform m_rows = null!;
    private Vector2 m_rowSize;

    /// <summary>The player has chosen another option.</summary>
    public event Action<int>? ValueChanged;

    /// <summary>The index of the option that is shown.</summary>
    public int Value
    {
        get;
        set
        {
            field = value;
            m_caption.Text = m_options.ElementAtOrDefault(value) ?? "";
        }
    }

    /// <summary>The list covers what was added to the parent before it.</summary>
    public static Dropdown Add(Transform parent, float width, Vector2 place)
    {
        Vector2 size = Kit.SmallButton with { X = width };
        SoundingButton button = parent.AddButton("Choose", Hue.Blue, size, place);
        RectTransform list = parent.AddWell(new Vector2(width, ListHeight), place - new Vector2(0f, (size.Y + ListHeight) / 2f));
        Transform rows = list.AddScrollList(8f, new Padding(20f, 20f, 20f, 20f)).Content;
        list.SceneObject.SetActive(false);
        button.Clicked.Add(() => list.SceneObject.SetActive(!list.SceneObject.ActiveSelf));
        return button.SceneObject.AddComponent<Dropdown>(dropdown =>
        {
            dropdown.m_caption = button.Label!;
            dropdown.m_list = list.SceneObject;
            dropdown.m_rows = rows;
            dropdown.m_rowSize = size with { X = width - 60f };
        });
    }

    /// <summary>The index stays as it is.</summary>
    public void SetOptions(IReadOnlyList<string> options)
    {
        foreach (Transform row in m_rows.Children.ToArray())
            row.SceneObject.Destroy();
        foreach ((int index, string option) in options.Index())
            m_rows.AddButton(option, Hue.Blue, m_rowSize).Clicked.Add(() => Choose(index));
        m_options = options;
        Value = Value;
    }

    private void Choose(int index)
    {
        m_list.SetActive(false);
        if (index == Value)
            return;
        Value = index;
        ValueChanged?.Invoke(index);
    }
}

namespace Tallbrook.Engine.Animation;

/// <summary>
/// How a value travels from one key to the next: a cubic from 0 to 1, told by its slopes at both ends. A slope of 1 is
/// the even pace, 0 rests at the key, below 0 swings out first.
/// </summary>
public readonly struct KeyEase
{
    /// <summary>Keeps the first key's value until the next one.</summary>
    public static readonly KeyEase Hold;
    public static readonly KeyEase Linear = new(1f, 1f);

    /// <summary>Rests at both keys.</summary>
    public static readonly KeyEase Smooth = new(0f, 0f);

    private const float BackSlope = 4.70158f;

    private static readonly Dictionary<string, KeyEase> s_named = new()
    {
        ["Hold"] = Hold,
        ["Linear"] = Linear,
        ["Smooth"] = Smooth,
        ["InQuad"] = new KeyEase(0f, 2f),
        ["OutQuad"] = new KeyEase(2f, 0f),
        ["InCubic"] = new KeyEase(0f, 3f),
        ["OutCubic"] = new KeyEase(3f, 0f),
        ["InBack"] = new KeyEase(0f, BackSlope),
        ["OutBack"] = new KeyEase(BackSlope, 0f),
    };

    private readonly float m_linear;
    private readonly float m_square;
    private readonly float m_cube;

    public KeyEase(float startSlope, float endSlope)
    {
        m_linear = startSlope;
        m_square = 3f - (2f * startSlope) - endSlope;
        m_cube = startSlope + endSlope - 2f;
    }

    public static IEnumerable<string> Names => s_named.Keys;

    public static bool TryGet(string name, out KeyEase ease) => s_named.TryGetValue(name, out ease);

    public float Evaluate(float progress) => progress * (m_linear + (progress * (m_square + (progress * m_cube))));
}

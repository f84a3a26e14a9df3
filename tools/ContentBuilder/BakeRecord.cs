namespace Tallbrook.ContentBuilder;

/// <summary>What a finished job read, as a hash, and which files it made.</summary>
internal sealed record BakeRecord(string Name, string Key, IReadOnlyList<string> Files)
{
    public static BakeRecord Parse(string line)
    {
        string[] parts = line.Split('\t');
        return new BakeRecord(parts[0], parts[1], parts[2..]);
    }

    public override string ToString() => string.Join('\t', [Name, Key, .. Files]);
}

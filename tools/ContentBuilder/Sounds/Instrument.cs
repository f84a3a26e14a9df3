namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>An instrument of the shared file, found by its name while a patch is read.</summary>
internal sealed record Instrument(TonePatch[] Tones);

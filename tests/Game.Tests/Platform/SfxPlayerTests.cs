/*
 * Checks which effects SfxPlayer starts, how loud they are and how it reuses its sources. The
 * tests ask SoundingHost.Heard, which lists volume and pitch of the playing sources that do not
 * loop. Time moves through Step alone, mostly by fractions of 64ths of a second, so cooldowns can
 * be tested just short of and just past their end.
 */
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class SfxPlayerTests : IDisposable
{
    private readonly SoundingHost m_host = new();
    private readonly AudioClip m_clip = SoundingHost.MakeClip();

    private static SfxPlayer Player => SfxPlayer.Instance;

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_clip_that_has_only_just_started_is_not_started_again()
    {
        // Too quiet to be heard, yet it starts the clip's cooldown: a repeat after 0.109375 s is
        // refused, one after 0.125 s is played.
        Player.PlaySfx(m_clip, 0.0001f);
        Assert.Empty(m_host.Heard);
        m_host.Step(0.109375);
        Player.PlaySfx(m_clip);
        Assert.Empty(m_host.Heard);
        m_host.Step(0.015625);
        // Volume 3 is capped at 1, while the pitch passes through. The repeat right after it is
        // dropped, but another clip is not held back.
        Player.PlaySfx(m_clip, 3f, 1.5f);
        Player.PlaySfx(m_clip);
        Assert.Equal([(1f, 1.5f)], m_host.Heard);
        Player.PlaySfx(SoundingHost.MakeClip(), 0.5f);
        Assert.Equal(2, m_host.Heard.Length);
    }

    [Fact]
    public void The_players_settings_hold_for_all_effects()
    {
        Variable.Get<FloatVariable>("Float_GlobalAudioVolumeMultiplier").Value = 0.5f;
        Player.PlaySfx(m_clip, 0.5f);
        // The global multiplier scales the requested volume: 0.5 * 0.5 = 0.25. Switching sounds
        // off below stops new effects and leaves the running one.
        Assert.Equal([(0.25f, 1f)], m_host.Heard);
        Assert.Equal(0.5f, Player.GetVolume());
        Variable.Get<BoolVariable>("Bool_SoundsEnabled").Value = false;
        Player.PlaySfx(SoundingHost.MakeClip());
        Assert.Single(m_host.Heard);
        Assert.Equal(0f, Player.GetVolume());
    }

    [Fact]
    public void Sources_are_used_again_and_only_renters_get_more_of_them()
    {
        // A new clip each time avoids the cooldown, so the limit of 32 sources is what stops the
        // rest.
        for (int i = 0; i < 40; i++)
            Player.PlaySfx(SoundingHost.MakeClip());
        Assert.Equal(32, m_host.Heard.Length);
        using (Player.RentSource(out AudioSource source))
        {
            (source.Clip, source.Pitch) = (m_clip, 2f);
            source.Play();
            Assert.Equal(33, m_host.Heard.Length);
        }

        // Ending the rental silences its source. Five steps of 0.3 s then outlast the one-second
        // clips.
        Assert.Equal(32, m_host.Heard.Length);
        for (int i = 0; i < 5; i++)
            m_host.Step(0.3);
        Assert.Empty(m_host.Heard);
        for (int i = 0; i < 40; i++)
            Player.PlaySfx(SoundingHost.MakeClip());
        // The rented source has joined the pool, hence 33, and its pitch of 2 has been reset to 1.
        Assert.Equal(Enumerable.Repeat((1f, 1f), 33), m_host.Heard);
    }

    [Fact]
    public void A_source_that_comes_back_twice_is_reported()
    {
        Player.RentSource(out AudioSource source).Dispose();
        // Disposing the rental already returned the source, so this second return must log an
        // error.
        Player.ReturnSource(source);
        Assert.StartsWith("Source returned ", Assert.Single(m_host.TakeErrors()).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Copies_of_an_effect_share_its_cooldown()
    {
        SfxAsset effect = m_host.Make<SfxAsset>("""
            { "m_audioDataList": [{ "Data": { "m_clip": "board/win", "m_volume": 0.5 } }], "m_volume": 0.5, "m_volumeVariance": 0, "m_pitchVariance": 0, "m_cooldownSeconds": 0.2 }
            """);
        SfxAsset copy = m_host.Make<SfxAsset>("{}");
        // The link from a copy to its source is a private field, so it is set by reflection.
        typeof(SfxAsset).GetField("m_sourceAsset", System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.SetValue(copy, effect);
        Player.PlaySfx(copy);
        m_host.Step(0.1875);
        // 0.1875 s is inside the 0.2 s cooldown that the copy began; a further 0.03125 s makes
        // 0.21875 and passes it. Both volumes of 0.5 multiply to 0.25.
        Player.PlaySfx(effect);
        Assert.Equal([(0.25f, 1f)], m_host.Heard);
        m_host.Step(0.03125);
        Player.PlaySfx(effect);
        Assert.Equal(2, m_host.Heard.Length);

        SfxAsset empty = m_host.Make<SfxAsset>("{}");
        Player.PlaySfx(empty);
        // An asset without sounds must not begin a cooldown.
        Assert.True(empty.CanPlay);
    }

    [Fact]
    public void Sounds_are_drawn_by_their_weights()
    {
        RandomCache.Seed(1);
        AudioSet set = new();
        Assert.Throws<InvalidOperationException>(set.GetRandomAudioData);
        AudioData often = new(m_clip);
        set.AudioDataList = [new WeightedAudioData(), new WeightedAudioData { Data = often, Weight = 3f }];
        // The cast draws anew each time. A share of three in four means about 750 of 1000, and the
        // fixed seed keeps the count repeatable.
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => (AudioData)set == often), 700, 800);
    }
}

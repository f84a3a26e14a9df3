/*
 * Runs whole bakes and checks which jobs run, what they write and how they report faults. Each
 * bake uses a new Bakery, so whatever it knows of an earlier one comes from disk. Run returns the
 * names of the jobs that ran. Faults arrive together in one AggregateException, after the other
 * jobs have done their work.
 */
using System.Text;
using Tallbrook.Engine.Audio;

namespace Tallbrook.ContentBuilder.Tests;

public sealed class BakeryTests : IDisposable
{
    private readonly ContentFolder m_content = new();

    public void Dispose() => m_content.Dispose();

    [Fact]
    public void Only_what_changed_is_baked()
    {
        m_content.AddDrawing("board/heart");
        m_content.AddDrawing("board/star");
        m_content.AddDrawing("ui/button");
        // The two drawings in board make a single job: the folder is baked as a whole.
        Assert.Equal(["art/board", "art/ui"], m_content.Bake());
        Assert.Empty(m_content.Bake());

        m_content.AddDrawing("board/star", color: "#00ff00");
        Assert.Equal(["art/board"], m_content.Bake());

        // A removed source counts as a change too, though no remaining file differs.
        m_content.Delete("art/board/star.svg");
        Assert.Equal(["art/board"], m_content.Bake());

        // The sources of ui are unchanged; the missing output alone makes the job run again.
        File.Delete(Path.Combine(m_content.Output, "art/ui.0.atlas"));
        Assert.Equal(["art/ui"], m_content.Bake());

        // With its sources gone there is no ui job left to report, yet its old atlas must vanish
        // from the output.
        Directory.Delete(m_content.PathOf("art/ui"), recursive: true);
        Assert.Empty(m_content.Bake());
        Assert.Equal(["art/board.0.atlas"], m_content.ReadOutput().Keys);
    }

    [Fact]
    public void What_a_bake_made_before_it_was_cut_off_is_made_again()
    {
        // The bakery's records lie beside the output folder, not in it, so ReadOutput doesn't list
        // them.
        string records = m_content.Output + ".baked";
        string cutOff = m_content.PathOf("records");
        // The job copies the records as they are right after its output is written, which is what
        // a bake stopped at that moment would leave on disk. An older copy is deleted first, so
        // that a run without records leaves none.
        BakeJob job = new("word", [m_content.PathOf("word")], output =>
        {
            output.Write("word", stream => stream.Write(File.ReadAllBytes(m_content.PathOf("word"))));
            File.Delete(cutOff);
            if (File.Exists(records))
                File.Copy(records, cutOff);
        });
        m_content.Add("word", "old");
        new Bakery(m_content.Output).Run([job]);
        m_content.Add("word", "new");
        new Bakery(m_content.Output).Run([job]);
        // Puts back the state of the interrupted second bake: the output says "new", and the
        // records are those from the middle of the run, or none.
        File.Delete(records);
        if (File.Exists(cutOff))
            File.Move(cutOff, records);

        // The source is again what the first bake saw. If the records still vouched for that bake,
        // the job would be skipped and "new" would stay in the output.
        m_content.Add("word", "old");
        new Bakery(m_content.Output).Run([job]);
        Assert.Equal("old"u8, m_content.ReadOutput()["word"]);
    }

    [Fact]
    public void The_same_content_gives_the_same_bytes()
    {
        // Forty drawings in three sizes, each with its own shade, so a different order of packing
        // would show in the bytes.
        for (int i = 0; i < 40; i++)
            m_content.AddDrawing($"board/{i}", $"""data-scale="{1 + (i % 3)}" """, $"#ff{i:x2}00");
        m_content.Bake();
        SortedDictionary<string, byte[]> first = m_content.ReadOutput();
        // Without this the second bake would find nothing to do and the comparison would prove
        // nothing.
        Directory.Delete(m_content.Output, recursive: true);
        m_content.Bake();

        Assert.Equal(first, m_content.ReadOutput());
    }

    [Fact]
    public void Tables_name_their_assets_freely_but_each_only_once()
    {
        // A plain name goes under the name of its file, "refill" to data/lives/refill.json, while
        // a name with a slash is a path under data of its own.
        m_content.Add("data/lives.json", """{ "refill": {}, "Variables/Int_Lives": {} }""");
        m_content.Bake();
        Assert.Equal(["data/Variables/Int_Lives.json", "data/lives/refill.json"], m_content.ReadOutput().Keys.Order(StringComparer.Ordinal));

        m_content.Add("data/shop.json", """{ "Variables/Int_Lives": {} }""");
        Assert.Contains("makes data/Variables/Int_Lives.json too", Assert.Throws<AggregateException>(m_content.Bake).Message);
    }

    [Fact]
    public void An_entry_says_only_how_it_differs_from_one_above()
    {
        const string Crate = """{ "$type": "Item", "Id": 1, "Sizes": [1, 2], "Steps": [{ "$type": "Step" }, { "$type": "Step" }], "Effects": [{ "$type": "Dust" }], "Components": [{ "$type": "Hit", "Shake": 1 }, { "$type": "Sound" }] }""";
        // crate_3 gets its values through crate_2 from crate_1, so this tests a chain and not just
        // one step.
        m_content.Add("data/items/crate.json", $$"""
            {
              "items/crate_1": {{Crate}},
              "items/crate_2": { "$like": "items/crate_1", "Id": 2, "Sizes": [3], "Steps": [{ "$type": "Step", "Id": 1 }, { "$type": "Step", "Id": 2 }], "Effects": [], "Components": [{ "$type": "Glow" }, { "$type": "Hit" }] },
              "items/crate_3": { "$like": "items/crate_2", "Id": 3 }
            }
            """);
        m_content.Bake();
        // Sizes and Steps are replaced whole and the empty Effects clears the list, but Components
        // are matched by $type. The new Hit takes the place of the old one and loses its Shake,
        // Sound stays, and Glow is added at the end.
        Assert.Equal(
            """{"$type":"Item","Id":3,"Sizes":[3],"Steps":[{"$type":"Step","Id":1},{"$type":"Step","Id":2}],"Effects":[],"Components":[{"$type":"Hit"},{"$type":"Sound"},{"$type":"Glow"}]}""",
            Encoding.UTF8.GetString(m_content.ReadOutput()["data/items/crate_3.json"]));

        // The same names in reverse order: $like finds only entries that stand before it in the
        // file.
        m_content.Add("data/items/crate.json", $$"""
            {
              "items/crate_2": { "$like": "items/crate_1" },
              "items/crate_1": {{Crate}}
            }
            """);
        Assert.EndsWith("crate.json(2,1): error CONTENT: There is no \"items/crate_1\" above.", Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions).ToString());
    }

    /// <summary>
    /// Each case is sound JSON that goes wrong only against the entries of crate.json or the rules
    /// for their values.
    /// </summary>
    [Theory]
    [InlineData("""{ "$type": "Mode", "Systems": ["systems/Crate", "systems/Barrel"] }""", "There is no asset \"systems/Barrel\".")]
    [InlineData("""{ "$type": "Item", "Guid": 7 }""", "\"items/crate\" has the Guid 7 already.")]
    [InlineData("""{ "$type": "ItemChain", "BasicName": "barrel", "AnalyticsHashChar": "a" }""", "The AnalyticsHashChar \"a\" stands for \"crate\" already. \"b\" is free.")]
    [InlineData("""{ "$type": "ItemChain", "BasicName": "barrel", "AnalyticsHashChar": "7" }""", "The AnalyticsHashChar \"7\" isn't a letter.")]
    public void Mistakes_between_files_show_in_the_build(string barrel, string message)
    {
        // Holds what looks like a mistake but isn't: crate_1 and crate_2 may share "a" because
        // they count as one "crate", two chains may have an empty AnalyticsHashChar, and
        // "left/right" has a slash but isn't taken for a missing asset.
        m_content.Add("data/crate.json", """
            {
              "systems/Crate": { "$type": "Crate", "Folder": "items" },
              "chains/crate_1": { "$type": "ItemChain", "BasicName": "crate_1", "AnalyticsHashChar": "a" },
              "chains/crate_2": { "$type": "ItemChain", "BasicName": "crate_2", "AnalyticsHashChar": "a" },
              "chains/fog": { "$type": "ItemChain", "BasicName": "fog", "AnalyticsHashChar": "" },
              "chains/mist": { "$type": "ItemChain", "BasicName": "mist", "AnalyticsHashChar": "" },
              "items/crate": { "$type": "Item", "Guid": 7, "Chain": "chains/crate_1", "Place": "left/right" }
            }
            """);
        // This bake must pass, so the single fault below can only come from stock.json.
        m_content.Bake();
        m_content.Add("data/stock.json", $"{{\n\"items/barrel\": {barrel} }}");
        string fault = Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions).ToString();
        Assert.StartsWith($"{m_content.PathOf("data/stock.json")}(2,1): error CONTENT: {message}", fault);
    }

    [Fact]
    public void A_list_of_words_has_all_that_its_patterns_allow()
    {
        // Two choices of two endings make four words of the pattern, and owl is the fifth. The
        // line with # is skipped, and "not" puts its word under Harmless.
        m_content.Add("data/names/refused.txt", "# Birds\nowl  g(oo|ee)se(|s)\nnot goosefoot\n");
        m_content.Bake();
        Assert.Equal(
            """{"$type":"WordList","Words":["geese","geeses","goose","gooses","owl"],"Harmless":["goosefoot"]}""",
            Encoding.UTF8.GetString(m_content.ReadOutput()["data/names/refused.json"]));

        // The bracket is never closed. The fault points to column 5, where the word begins, not to
        // the bracket.
        m_content.Add("data/names/refused.txt", "owl\nowl g(oo|ee");
        Assert.Contains("refused.txt(2,5): error", Assert.Throws<AggregateException>(m_content.Bake).InnerException!.ToString());
    }

    [Fact]
    public void One_fault_stops_nothing_else()
    {
        m_content.AddDrawing("board/heart", "data-ppu=\"many\"");
        m_content.AddDrawing("ui/button");

        // The broken drawing fails the board job only, and ui is still written.
        Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions);
        Assert.Equal(["art/ui.0.atlas"], m_content.ReadOutput().Keys);
        m_content.AddDrawing("board/heart");
        // Only board runs: the ui job was recorded although the bake as a whole threw.
        Assert.Equal(["art/board"], m_content.Bake());
    }

    [Fact]
    public void Sounds_are_played_and_data_is_taken_over()
    {
        m_content.Add("sounds/instruments.json", """{ "beep": [ { "wave": "sine", "decay": 0.1 } ] }""");
        m_content.Add("sounds/ui/click.json", """{ "layers": [ { "instrument": "beep", "notes": "A4" } ] }""");
        // An object with $type at the top is one asset named after its file. Without it, as in
        // coins.json, each property becomes an asset in a folder named after the file.
        m_content.Add("data/effects/pop.json", """{ "$type": "Pop" }""");
        m_content.Add("data/coins.json", """{ "gold": { "$type": "Coin" }, "silver": { "$type": "Coin", "Value": 2 } }""");
        m_content.Add("data/effects/bad.json", "{\n  \"a\" 1\n}");
        string fault = Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions).ToString();
        // Column 7 is the 1 itself, after two spaces, "a" in quotes and another space.
        Assert.Equal($"{m_content.PathOf("data/effects/bad.json")}(2,7): error CONTENT: '1' is invalid after a property name. Expected a ':'.", fault);

        m_content.Delete("data/effects/bad.json");
        m_content.Bake();
        // instruments.json only serves the other sounds and has no output of its own.
        Assert.Equal(["data/coins/gold.json", "data/coins/silver.json", "data/effects/pop.json", "sounds/ui/click.wav"], m_content.ReadOutput().Keys);
        // An entry without $like keeps its bytes as written, spaces included.
        Assert.Equal("""{ "$type": "Coin", "Value": 2 }"""u8, m_content.ReadOutput()["data/coins/silver.json"]);
        Assert.True(WavFile.Read("click", Path.Combine(m_content.Output, "sounds/ui/click.wav")).LengthSeconds > 0.05f);
    }
}

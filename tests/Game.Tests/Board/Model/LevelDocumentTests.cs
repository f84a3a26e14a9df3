/*
 * Pins down the JSON form of LevelV2 and Manifest. Levels are compared as whole text, so member
 * order, indentation and omitted members are part of the contract, and files already saved depend
 * on it. The other tests read small documents to check defaults, property lookup and the column
 * layout of manifests. Nothing here needs a host, since parsing and writing work on the objects
 * alone.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class LevelDocumentTests
{
    [Fact]
    public void A_level_keeps_its_file_format()
    {
        // Chosen to show what is left out: the item entry loses its zero id and slot, the goal its
        // empty flags, and the default spawn becomes {}. The empty Tutorials list is kept
        // nevertheless.
        LevelV2 level = new()
        {
            IdHistory = ["K3J9Q2WX"],
            Width = 2,
            Height = 1,
            TileGroups = [new TileGroup { Items = [new WeightedItem(7, 0.5f)] }],
            Shape = [LevelShapeEntry.Enabled, LevelShapeEntry.FallThrough],
            Items = [new LevelItemEntry(0, IsGroup: true, 0, Layer.Default)],
            Spawns = [new SpawnEntry([new SpawnQueueItem(new Tile(IsGroup: true, 0), -1)]), default],
            Goals = [new LevelGoalV2(995622532, 10, GoalFlags.None)],
            Rewards = [new LevelRewardV2(LevelRewardType.PLB_1, 1)],
            Tutorials = [],
        };

        // Enums are stored as numbers, so renumbering Layer or LevelRewardType would change the
        // meaning of saved levels. Id and IsValid are derived but written as well.
        const string Expected = """
            {
              "FormatVersion": "2.0",
              "IdHistory": [
                "K3J9Q2WX"
              ],
              "Width": 2,
              "Height": 1,
              "TileGroups": [
                {
                  "Items": [
                    {
                      "ItemId": {
                        "Value": 7
                      },
                      "Weight": 0.5
                    }
                  ]
                }
              ],
              "Shape": [
                1,
                2
              ],
              "Items": [
                {
                  "IsGroup": true,
                  "Layer": 1
                }
              ],
              "Spawns": [
                {
                  "Queue": [
                    {
                      "Tile": {
                        "IsGroup": true,
                        "IsEnabled": true
                      },
                      "Count": -1
                    }
                  ]
                },
                {}
              ],
              "Goals": [
                {
                  "ChainId": {
                    "Value": 995622532,
                    "IsValid": true
                  },
                  "Count": 10
                }
              ],
              "Rewards": [
                {
                  "Type": 10,
                  "Count": 1
                }
              ],
              "Tutorials": [],
              "Id": "K3J9Q2WX"
            }
            """;
        Assert.Equal(Expected, level.ToString());
        // Reading must accept the derived members too and reproduce the same text.
        Assert.Equal(Expected, LevelV2.Parse(Expected).ToString());
    }

    [Fact]
    public void A_weight_that_is_no_number_is_stored_as_none()
    {
        // JSON has no number for NaN, so the weight has to be replaced on writing, and it is read
        // back as 0.
        LevelV2 level = new() { TileGroups = [new TileGroup { Items = [new WeightedItem(7, float.NaN)] }] };

        Assert.Equal(0f, LevelV2.Parse(level.ToString()).TileGroups![0].Items[0].Weight);
    }

    [Fact]
    public void Properties_are_read_as_the_values_they_stand_for()
    {
        // The number is 2^29 + 2^6, that is two flags at once. The keys differ just in case, and
        // the first entry decides; the unknown member is ignored.
        LevelV2 level = LevelV2.Parse("""{ "Unknown": 1, "Properties": { "Data": [{ "Key": "FLAGS", "Value": "536870976" }, { "Key": "flags", "Value": "1" }] } }""");

        Assert.Equal(LevelFlags.DisableLeftMovesAnimation | LevelFlags.DontAutoCalculateGoals, level.Flags);
        // No property sets the difficulty and there is no IdHistory, so these are the defaults.
        Assert.Equal(LevelDifficulty.Medium, level.Difficulty);
        Assert.Equal("none", level.Id);
    }

    [Fact]
    public void A_manifest_is_stored_by_columns()
    {
        // The columns are joined by position: "A", 1 and "x" make the first entry. The third
        // version has no level and is dropped.
        const string Text = """{ "Id": "main", "LevelIds": ["A", "B"], "Versions": [1, 2, 3], "BundleIds": ["x", "y"] }""";
        Manifest manifest = Manifest.Parse(Text);

        Assert.Equal([new ManifestEntry("A", 1, "x"), new ManifestEntry("B", 2, "y")], manifest.Entries);
        Assert.Equal(manifest.Entries, Manifest.Parse(manifest.ToString()).Entries);
        // A column shorter than LevelIds is an error, since "B" would have no version.
        Assert.Throws<System.Text.Json.JsonException>(() => Manifest.Parse("""{ "LevelIds": ["A", "B"], "Versions": [1], "BundleIds": ["x", "y"] }"""));
    }
}

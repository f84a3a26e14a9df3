/*
 * Tests how JSON files and short texts become data assets, component values and bound events, and
 * how faults are reported. The constructor joins an asset store on a temporary folder with a
 * DesignerData that knows the classes of this assembly; Write puts files below its "data" folder,
 * and Get loads them. The nested classes at the end are the subjects, and their [Designer] and
 * [DesignerCallable] marks decide what data may reach. A faulty field is logged and skipped, while
 * a file that yields no asset throws. Logged faults are collected from the headless host.
 */
using System.Numerics;
using System.Reflection;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Assets;

public sealed class DesignerDataTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly string m_folder = Directory.CreateTempSubdirectory("tallbrook-data-").FullName;
    private readonly AssetStore m_assets;
    private readonly DesignerData m_data;

    public DesignerDataTests()
    {
        m_assets = new AssetStore(m_folder);
        m_data = new DesignerData(m_assets);
        // Classes must be registered before a file is loaded, because "$type" is resolved only
        // among known classes.
        m_data.Register(Assembly.GetExecutingAssembly());
        m_assets.Register<DataAsset>(m_data);
        // This sprite is added by code, so "heart" can be referred to without a picture file.
        m_assets.Add(new Sprite("heart", null, new Rect(0f, 0f, 10f, 10f)));
    }

    /// <summary>
    /// The gap between 0 and 5 matters: the number 5 is read as Glad, while 4 is refused as
    /// undefined.
    /// </summary>
    private enum Mood
    {
        Calm,
        Glad = 5,
    }

    public void Dispose()
    {
        Directory.Delete(m_folder, recursive: true);
        m_host.Dispose();
    }

    [Fact]
    public void Files_fill_declared_fields_and_refer_to_each_other()
    {
        // Home leaves out Size, and the dog leaves out most fields, to show that missing values
        // keep the defaults set by the class.
        Write("pets/cat", """
            {
              "$type": "Animal", // inherited, private and nested fields alike
              "m_legs": 3, "Weight": 4.5, "Owner": 12, "Mood": "Glad", "Icon": "heart", "Friend": "pets/dog", "Home": { "Place": [1, 2] },
              "Tint": "#ff000080", "Growth": [[0, 0], [2, 8]], "Names": ["Mia", "Tom"], "Ranks": { "Calm": 1, "Glad": 2 },
              "Tricks": [{ "$type": "Trick", "Score": 7 }, { "$type": "LoudTrick", "Score": 8, "Volume": 9 }]
            }
            """);
        Write("pets/dog", """{ "$type": "Animal", "Friend": "pets/cat", "Mood": 5, "Home": { "Place": { "x": 3 }, "Size": 2 } }""");

        Animal cat = m_assets.Get<Animal>("pets/cat");
        Animal dog = cat.Friend!;
        // The two files refer to each other. The cat must be known to the store before its Friend
        // is resolved, or loading would never end or would make a second cat.
        Assert.Same(cat, dog.Friend);
        Assert.Same(dog, m_assets.Get<DataAsset>("pets/dog"));
        Assert.Equal(["cat", "dog"], m_assets.GetAll<Animal>("pets").Select(a => a.Name));
        Assert.Equal((3, 4.5f, Mood.Glad, "heart"), (cat.Legs, cat.Weight, cat.Mood, cat.Icon!.Name));
        // OwnerId wraps a single value, so the bare number 12 is enough and no object is needed.
        Assert.Equal((new OwnerId(12), new OwnerId(0)), (cat.Owner, dog.Owner));
        Assert.Equal((4, 1f, Mood.Glad), (dog.Legs, dog.Weight, dog.Mood));
        Assert.Equal(new Home(new Vector2(1f, 2f), 10f), cat.Home);
        // The vector names only x, so y is 0.
        Assert.Equal(new Home(new Vector2(3f, 0f), 2f), dog.Home);
        Assert.Equal(Color.FromHex("#ff000080"), cat.Tint);
        // The pairs are keys of a straight curve from (0, 0) to (2, 8), which gives 4 at time 1.
        Assert.Equal(4f, cat.Growth.Evaluate(1f));
        Assert.Equal(["Mia", "Tom"], cat.Names);
        Assert.Equal(2, cat.Ranks[Mood.Glad]);
        Assert.Equal((7, 9), (cat.Tricks[0].Score, ((LoudTrick)cat.Tricks[1]).Volume));
        // A trick written inline has no file of its own and takes the name of the asset that holds
        // it.
        Assert.Equal("cat", cat.Tricks[0].Name);
        Assert.Equal("cat with 2 tricks", cat.Summary);
    }

    /// <summary>
    /// Each row breaks one field and expects a message of file, line, field path and reason. The
    /// path includes indices for lists, as in Tricks[1].Score.
    /// </summary>
    [Theory]
    [InlineData("""{ "m_legs": "many" }""", "data/bad.json(2): m_legs: \"many\" is no Int32.")]
    [InlineData("""{ "m_legs": 200 }""", "data/bad.json(2): m_legs: 200 is not between 0 and 100.")]
    [InlineData("""{ "Wings": 2 }""", "data/bad.json(2): Wings: Animal has no such field for data.")]
    [InlineData("""{ "Secret": 2 }""", "data/bad.json(2): Secret: Animal has no such field for data.")]
    [InlineData("""{ "InstanceId": 2 }""", "data/bad.json(2): InstanceId: Animal has no such field for data.")]
    [InlineData("""{ "Mood": "Angry" }""", "data/bad.json(2): Mood: \"Angry\" is no Mood.")]
    [InlineData("""{ "Mood": 4 }""", "data/bad.json(2): Mood: 4 is no Mood.")]
    [InlineData("""{ "Owner": true }""", "data/bad.json(2): Owner: true is no Int32.")]
    [InlineData("""{ "Weight": null }""", "data/bad.json(2): Weight: null is no Single.")]
    [InlineData("""{ "Icon": "ghost" }""", "data/bad.json(2): Icon: There is no Sprite \"ghost\".")]
    [InlineData("""{ "Friend": "trick" }""", "data/bad.json(2): Friend: There is no Animal \"trick\".")]
    [InlineData("{ \"Names\": [\"a\",\n3] }", "data/bad.json(3): Names[1]: 3 is no String.")]
    [InlineData("{ \"Tricks\": [\n{ \"$type\": \"Trick\" },\n{ \"$type\": \"Trick\", \"Score\": [] }] }", "data/bad.json(4): Tricks[1].Score: [] is no Int32.")]
    [InlineData("""{ "Tricks": [{ "$type": "Animal" }] }""", "data/bad.json(2): Tricks[0]: Data can't make a Trick of the class \"Animal\".")]
    [InlineData("""{ "Tricks": [{ "$type": "DirectoryInfo" }] }""", "data/bad.json(2): Tricks[0]: Data can't make a Trick of the class \"DirectoryInfo\".")]
    public void A_fault_names_file_line_and_field_and_keeps_the_field(string fields, string message)
    {
        // The file exists but holds a Trick, so a Friend that names it must fail by type and not
        // for want of a file.
        Write("trick", """{ "$type": "Trick" }""");
        Write("bad", "{ \"$type\": \"Animal\",\n" + fields[1..]);
        Animal animal = m_assets.Get<Animal>("bad");
        Assert.Equal(message, Assert.Single(m_host.TakeErrors()).Message);
        // The asset is still returned, and the refused value is neither stored nor clamped: 200
        // legs leave the default 4.
        Assert.Equal((4, 1f, Mood.Calm, 0), (animal.Legs, animal.Weight, animal.Mood, animal.Secret));
    }

    /// <summary>
    /// Here no object can be made at all: the syntax is broken, the class is not registered, or no
    /// "$type" is given and DataAsset itself can't be created. Get therefore throws instead of
    /// logging.
    /// </summary>
    [Theory]
    [InlineData("{\n\"$type\": \"Animal\",,", "data/bad.json(2): ',' is an invalid")]
    [InlineData("""{ "$type": "Process" }""", "data/bad.json(1): Data can't make a DataAsset of the class \"Process\".")]
    [InlineData("""{ "m_legs": 3 }""", "data/bad.json(1): DataAsset can't be made from data")]
    public void A_file_that_is_no_asset_is_an_error(string text, string message)
    {
        Write("bad", text);
        // Only a part is compared, since the store puts its own words around the message and the
        // JSON parser ends the first one.
        Assert.Contains(message, Assert.Throws<AssetException>(() => m_assets.Get<DataAsset>("bad")).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Texts_of_other_documents_reach_only_declared_fields_of_registered_classes()
    {
        Trick trick = m_data.Create<Trick>("LoudTrick", """{ "Volume": 3 }""", "level 7");
        // Score is not in the text and keeps its default 1.
        Assert.Equal((1, 3), (trick.Score, ((LoudTrick)trick).Volume));
        // Animal is registered but is no Trick, so it fails on the requested type; the next class
        // fails because it is not registered.
        Assert.Throws<DesignerDataException>(() => m_data.Create<Trick>("Animal", "{}", "level 7"));
        Assert.Throws<DesignerDataException>(() => m_data.Create<DataAsset>("System.Diagnostics.Process", "{}", "level 7"));
        DesignerDataException exception = Assert.Throws<DesignerDataException>(() => m_data.Fill(trick, """{ "Score": 2, "Name": "x", "Volume": "x" }""", "level 7"));
        // Fill goes on after the first fault and throws once, with one line for each. Name exists
        // on the class but is not marked for data.
        Assert.Equal(["level 7(1): Name: LoudTrick has no such field for data.", "level 7(1): Volume: \"x\" is no Int32."], exception.Message.Split(Environment.NewLine));
    }

    /// <summary>
    /// An expected null marks a text that must be refused.
    /// </summary>
    [Theory]
    [InlineData("m_legs", "7", 7)]
    [InlineData("Weight", "2.5", 2.5f)]
    [InlineData("IsWild", "True", true)]
    [InlineData("IsWild", "1", true)]
    [InlineData("Mood", "Glad", Mood.Glad)]
    [InlineData("Sound", "meow", "meow")]
    [InlineData("m_legs", "x", null)]
    [InlineData("m_legs", "101", null)]
    [InlineData("Mood", "Angry", null)]
    public void A_field_takes_its_value_from_text_and_can_be_put_back(string name, string text, object? expected)
    {
        Animal animal = new();
        Assert.True(DesignerType.Of(typeof(Animal)).TryGetField(name, out DesignerField? field));
        object? old = field.GetValue(animal);
        if (expected is null)
        {
            // ParseText sees only the type, so it can refuse "x" but not 101; the range of the
            // field is checked in SetValue.
            Assert.Throws<DesignerDataException>(() => field.SetValue(animal, m_data.ParseText(text, field.Type)));
        }
        else
        {
            field.SetValue(animal, m_data.ParseText(text, field.Type));
            Assert.Equal(expected, field.GetValue(animal));
            field.SetValue(animal, old);
        }

        // This holds for both branches: a refused text changed nothing, and an accepted value was
        // put back.
        Assert.Equal(old, field.GetValue(animal));
        Assert.False(DesignerType.Of(typeof(Animal)).TryGetField("Secret", out _));
    }

    [Fact]
    public void A_component_has_the_data_of_its_class_before_code_sets_it_up()
    {
        // The component is made inside the host, so its data goes into the host's store and not
        // into m_assets. The asset is found by the name "components/" plus the class name.
        m_host.Host.Assets.Add(new ComponentData("""{ "Length": 3, "Wings": 2 }""", "kite.json", m_host.Host.Data) { Name = "components/Kite" });
        Kite kite = new SceneObject("kite").AddComponent<Kite>(static k => k.Tail = 2f * k.Length);
        // Tail is twice the Length seen by the callback. The 6 proves that Length was already 3
        // when the callback ran.
        Assert.Equal((3f, 6f), (kite.Length, kite.Tail));
        Assert.Equal("kite.json(1): Wings: Kite has no such field for data.", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void A_clone_owns_its_data_and_shares_assets()
    {
        Animal original = new() { Names = ["Mia"], Friend = new Animal(), Secret = 5 };
        // The same method is attached twice on purpose: Bind makes a bound call, as data does, and
        // Add attaches a handler from code.
        original.Petted.Bind(original.Friend.Purr);
        original.Petted.Add(original.Friend.Purr);
        Animal clone = (Animal)original.Clone();
        clone.Names.Add("Tom");
        Assert.Equal(["Mia"], original.Names);
        Assert.Same(original.Friend, clone.Friend);
        // Secret carries no [Designer] mark, so the clone starts with the default and not with 5.
        Assert.Equal(0, clone.Secret);
        clone.Petted.Invoke(2);
        // The friend is shared, so calls from the clone land on it. The result 2 shows that only
        // the bound call was copied; with the added handler it would be 4.
        Assert.Equal(2, original.Friend.Purrs);
    }

    [Fact]
    public void Events_call_the_methods_that_data_may_name()
    {
        Write("cat", """
            { "$type": "Animal", "Petted": [
              { "Target": "dog", "Method": "Purr" }, { "Target": "dog", "Method": "Purr", "Argument": "40" }, { "Target": "dog", "Method": "Rest" }] }
            """);
        Write("dog", """{ "$type": "Animal" }""");
        Animal cat = m_assets.Get<Animal>("cat");
        Animal dog = m_assets.Get<Animal>("dog");
        // A value other than 0 is needed beforehand, or the effect of Rest could not be seen.
        dog.Secret = 1;
        cat.Petted.Add(value => cat.Secret = value);
        cat.Petted.Invoke(2);
        // The first Purr gets the invoked 2 and the second its fixed argument 40, together 42.
        // Rest takes no argument and sets Secret to 0. BoundCount leaves out the handler added by
        // code.
        Assert.Equal((3, 42, 0, 2), (cat.Petted.BoundCount, dog.Purrs, dog.Secret, cat.Secret));

        Write("rat", """{ "$type": "Animal", "Petted": [{ "Target": "dog", "Method": "Destroy" }] }""");
        // The second store shares only the folder. It needs its own DesignerData with the classes
        // registered again before it can load "rat".
        AssetStore later = new(m_folder);
        DesignerData data = new(later);
        data.Register(Assembly.GetExecutingAssembly());
        later.Register<DataAsset>(data);
        // The faulty binding is dropped and logged, and the asset itself still loads.
        Assert.Equal(0, later.Get<Animal>("rat").Petted.BoundCount);
        Assert.Equal("data/rat.json(1): Petted: dog (Animal) has no method \"Destroy\" that data may call.", Assert.Single(m_host.TakeErrors()).Message);
    }

    /// <summary>
    /// Slashes in the name become subfolders, which are created as needed. An existing file is
    /// overwritten.
    /// </summary>
    private void Write(string name, string json)
    {
        string path = Path.Combine(m_folder, "data", name + ".json");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, json);
    }

    [Designer]
    private readonly record struct Home(Vector2 Place, float Size);

    [Designer]
    private readonly record struct OwnerId(int Value);

    private abstract class Creature : DataAsset
    {
        /// <summary>
        /// Data uses the member's own name, so this private field is "m_legs" in files and not
        /// "Legs". Values outside 0 to 100 are refused.
        /// </summary>
        [Designer(Min = 0, Max = 100)]
        private int m_legs = 4;

        public int Legs => m_legs;
    }

    private sealed class Animal : Creature
    {
        /// <summary>
        /// The private setter does not keep data out; the mark alone opens the property.
        /// </summary>
        [Designer]
        public float Weight { get; private set; } = 1f;

        [Designer]
        public OwnerId Owner { get; set; }

        [Designer]
        public Mood Mood { get; set; }

        [Designer]
        public bool IsWild { get; set; }

        [Designer]
        public string Sound { get; set; } = "";

        [Designer]
        public Sprite? Icon { get; set; }

        [Designer]
        public Animal? Friend { get; set; }

        [Designer]
        public Home Home { get; set; } = new(Vector2.Zero, 10f);

        [Designer]
        public Color Tint { get; set; }

        [Designer]
        public Curve Growth { get; set; } = Curve.Empty;

        [Designer]
        public List<string> Names { get; set; } = [];

        /// <summary>
        /// The keys are written as enum names in the file.
        /// </summary>
        [Designer]
        public Dictionary<Mood, int> Ranks { get; set; } = [];

        [Designer]
        public Trick[] Tricks { get; set; } = [];

        [Designer]
        public DesignerEvent<int> Petted { get; private set; } = new();

        /// <summary>
        /// Left without a mark so that tests can show that data can't set it and clones don't copy
        /// it.
        /// </summary>
        public int Secret { get; set; }

        public int Purrs { get; private set; }

        public string Summary { get; private set; } = "";

        [DesignerCallable]
        public void Purr(int loudness) => Purrs += loudness;

        /// <summary>
        /// It takes no parameter, yet can be bound to an event that passes an int; the value is
        /// then dropped.
        /// </summary>
        [DesignerCallable]
        public void Rest() => Secret = 0;

        /// <summary>
        /// Runs after the fields and the name are set, since the summary needs both. Called any
        /// earlier, it would count no tricks.
        /// </summary>
        protected internal override void OnLoaded() => Summary = $"{Name} with {Tricks.Length} tricks";
    }

    private sealed class Kite : Component
    {
        [Designer]
        public float Length { get; set; }

        /// <summary>
        /// Unmarked, so only code sets it.
        /// </summary>
        public float Tail { get; set; }
    }

    /// <summary>
    /// Left open for derivation, so that a list of Trick can hold either class, chosen by "$type"
    /// for each entry.
    /// </summary>
    private class Trick : DataAsset
    {
        [Designer]
        public int Score { get; set; } = 1;
    }

    private sealed class LoudTrick : Trick
    {
        [Designer]
        public int Volume { get; set; }
    }
}

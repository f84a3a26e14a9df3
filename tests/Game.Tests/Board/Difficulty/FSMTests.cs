/*
 * Checks the state machine that follows a player across runs and picks a group of difficulty
 * configs for him. Each test builds its states in code, calls Initialize to enter one, and then
 * sends triggers or asks for the config group. The machine keeps its current state in Config under
 * "fsm_" and its Id, and counts sessions in state_sessions, so a second machine with the same Id
 * goes on where the first one stopped. Failures inside actions and transitions are logged rather
 * than thrown, which is why the tests compare the logged messages.
 */
using Tallbrook.Board.Difficulty;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.Difficulty;

public sealed class FSMTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    /// <summary>
    /// The framework is booted with the assembly of FSM before a test runs. Nothing is to be done
    /// afterwards, hence the empty callback.
    /// </summary>
    public FSMTests() => FrameworkBoot.Run(m_host.Host, typeof(FSM).Assembly, static () => { });

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_player_goes_on_in_his_state_in_the_next_run()
    {
        FSM first = CreateMachine();
        first.Initialize();
        // State a has neither an action nor a transition for Lose, so this changes nothing. The
        // win that follows raises wins to 1, which is not yet the 2 that leads to b.
        first.SetTrigger(FSMTrigger.Lose);
        first.SetTrigger(FSMTrigger.Win);
        Assert.Equal(("a", 1), (first.CurrentState!.Name, Config.Get("state_sessions", 0)));

        // He is there already, so he keeps what he has done.
        FSM second = CreateMachine(entryPoint: "a");
        second.Initialize();
        // Initializing the same machine again doesn't count as another session: the count goes
        // from 1 to 2, not to 3.
        second.Initialize();
        Assert.Equal(("a", 2), (second.CurrentState!.Name, Config.Get("state_sessions", 0)));
        // The persistent field brought 1 win over from the first machine. The action adds one
        // before the transitions are looked at, so the condition already sees 2.
        second.SetTrigger(FSMTrigger.Win);
        Assert.Equal("b", second.CurrentState.Name);
    }

    [Fact]
    public void A_run_can_begin_elsewhere()
    {
        CreateMachine().Initialize();
        // The entry point differs from the stored state a, so the machine moves to b, stores that,
        // and starts counting sessions at 1 again.
        FSM machine = CreateMachine(entryPoint: "b");
        machine.Initialize();
        Assert.Equal(("b", "b", 1), (machine.CurrentState!.Name, Config.Get("fsm_test", ""), Config.Get("state_sessions", 0)));
    }

    [Fact]
    public void A_state_that_is_gone_gives_way_to_the_first_one()
    {
        // The name is stored in advance under the key that a machine with the Id "test" reads.
        Config.Set("fsm_test", "old");
        FSM machine = CreateMachine();
        machine.Initialize();
        Assert.Equal("a", machine.CurrentState!.Name);
        Assert.Equal(["FSM: State old not found in FSM machine. Using default state: a"], TakeErrors());
    }

    [Fact]
    public void The_first_open_way_is_taken_whatever_fails_before_it()
    {
        // The state has no fields, so its action fails, and so does a condition on wins. Neither
        // keeps the machine from going on to the transitions that follow.
        State start = new() { Name = "start", Actions = [new AddToField { Trigger = FSMTrigger.Win, FieldName = "missing" }] };
        State wrong = new() { Name = "wrong" };
        State right = new() { Name = "right", Fields = [new StateField { Name = "wins", Default = "0" }] };
        Condition three = new ConditionNumberComparison { Key = "wins", Value = 3 };
        // They are tried in order on a win. "lost" waits for another trigger, "unknown value"
        // reads a field that start lacks, and "unknown payload" brings a value for which its
        // target has no field. "open" fits because Win is one of its two triggers, so "too late"
        // isn't reached.
        start.Transitions =
        [
            new Transition { Id = "lost", Trigger = FSMTrigger.Lose, TargetState = wrong },
            new Transition { Id = "unknown value", Trigger = FSMTrigger.Win, TargetState = wrong, Condition = three },
            new Transition { Id = "unknown payload", Trigger = FSMTrigger.Win, TargetState = wrong, Payload = [new PayloadData("wins", "1")] },
            new Transition { Id = "open", Trigger = FSMTrigger.Win | FSMTrigger.Lose, TargetState = right, Payload = [new PayloadData("wins", "3")] },
            new Transition { Id = "too late", Trigger = FSMTrigger.Win, TargetState = wrong },
        ];
        // The default of wins is 0, so this way back opens only if the payload of "open" has put 3
        // in its place.
        right.Transitions = [new Transition { Id = "back", Trigger = FSMTrigger.Win, TargetState = start, Condition = three }];
        FSM machine = new() { Id = "test", States = [start, wrong, right] };
        // There is no current state before Initialize, so this trigger is logged and dropped.
        machine.SetTrigger(FSMTrigger.Win);
        machine.Initialize();

        machine.SetTrigger(FSMTrigger.Win);
        Assert.Equal("right", machine.CurrentState!.Name);
        Assert.Equal(
            [
                "FSM: Current state is null, ignoring trigger",
                "FSM: Error executing action {Add 0 to missing}",
                "FSM: Error evaluating transition unknown value",
                "FSM: Error evaluating transition unknown payload",
            ],
            TakeErrors());
        machine.SetTrigger(FSMTrigger.Win);
        Assert.Equal("start", machine.CurrentState.Name);
    }

    [Theory]
    [InlineData("0", "calm")]
    [InlineData("5", "calm")]
    [InlineData("9", null)]
    public void The_state_chooses_the_difficulty_by_its_values(string wins, string? expected)
    {
        State state = new()
        {
            Name = "state",
            Fields = [new StateField { Name = "wins", Default = wins }],
            ConfigSelector = new ConditionalBranch
            {
                Condition = new ConditionNumberComparison { Key = "wins", Comparison = NumberComparison.LessThan, Value = 9 },
                True = new ConditionalBranch
                {
                    // Without another way it leads there in any case.
                    Condition = new ConditionNumberComparison { Key = "wins", Comparison = NumberComparison.GreaterThan, Value = 3 },
                    False = new ConditionalResult
                    {
                        ConfigGroup = new DifficultyConfigGroup { Name = "calm" },
                        OnSelected = [new SetField { FieldName = "wins", Value = 9 }],
                    },
                },
            },
        };
        FSM machine = new() { Id = "test", States = [state] };
        machine.Initialize();

        Assert.Equal(expected, machine.GetConfigGroup()?.Name);
        // Choosing "calm" ran its OnSelected action, which set wins to 9, so the same question now
        // finds no group.
        Assert.Null(machine.GetConfigGroup());
    }

    [Fact]
    public void Actions_change_the_fields_of_their_state()
    {
        State state = new() { Name = "state", Fields = [new StateField { Name = "losses", Default = "1.5" }] };
        // Without a payload the fields start at their defaults, here 1.5. Numbers are kept as
        // text, so 1.5 + 1 is read back as "2.5".
        Context context = state.CreateContext([]);
        new AddToField { FieldName = "losses", Amount = 1 }.Execute(state, context);
        Assert.Equal("2.5", context.GetValue("losses"));
        new SetField { FieldName = "losses", Value = 7 }.Execute(state, context);
        Assert.Equal("7", context.GetValue("losses"));
        new ResetField { FieldName = "losses" }.Execute(state, context);
        Assert.Equal("1.5", context.GetValue("losses"));
        // Field names are case-sensitive, and writing to an unknown one throws here instead of
        // adding it.
        Assert.Throws<InvalidOperationException>(() => new SetField { FieldName = "Losses" }.Execute(state, context));
    }

    /// <summary>Two wins in state a, over all runs, lead to state b.</summary>
    private static FSM CreateMachine(string? entryPoint = null)
    {
        // Transitions point to the state object itself, so b has to exist before a.
        State b = new() { Name = "b" };
        State a = new()
        {
            Name = "a",
            Fields = [new StateField { Name = "wins", Default = "0", Persistent = true }],
            Actions = [new AddToField { Trigger = FSMTrigger.Win, FieldName = "wins", Amount = 1 }],
            Transitions =
            [
                new Transition { Id = "up", Trigger = FSMTrigger.Win, TargetState = b, Condition = new ConditionNumberComparison { Key = "wins", Value = 2 } },
            ],
        };
        // a stands first because the first state is the default when none is stored. Without an
        // entry point the stored state decides.
        return new FSM
        {
            Name = "machine",
            Id = "test",
            States = [a, b],
            EntryPointSelector = entryPoint is null ? null : new ConditionalResultEP { Value = new EntryPoint { State = entryPoint == "a" ? a : b } },
        };
    }

    private string[] TakeErrors() => [.. m_host.TakeErrors().Select(entry => entry.Message)];
}

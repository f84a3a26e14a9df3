/*
 * Drives an Animator, and in one test a TimelinePlayer, on a small scene and checks states,
 * events, poses, callbacks and load errors. Build reads a controller from JSON and attaches it to
 * "puppet", which has a child "arm" and below that a "hand" with a sprite. Time moves in two ways:
 * the headless host steps whole frames, or a test calls Advance itself, where Advance(0) applies a
 * change without letting time pass. Clip events call methods of Receiver, which notes them in the
 * order they arrive.
 */
using System.Numerics;
using System.Text;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// The longest frame, 0.3 s, exceeds the 0.25 s loop of Turn, so a single step can hold events
    /// from two rounds.
    /// </summary>
    [Theory]
    [InlineData(0.01)]
    [InlineData(0.07)]
    [InlineData(0.3)]
    public void Events_come_once_each_at_any_frame_rate(double frameSeconds)
    {
        (Animator animator, Receiver receiver) = Build("""
            {
              "layers": [{
                "states": {
                  "Jump": {
                    "clip": { "length": 0.5, "events": [[0, "Note", "off"], [0.5, "Note", "land"]] },
                    "next": [{ "to": "Turn", "exit": 1, "blend": 0.1 }]
                  },
                  "Turn": { "clip": { "loop": true, "length": 0.25, "events": [[0, "Note", "a"], [0.1, "Count", 2], [0.25, "Note", "b"]] } }
                }
              }]
            }
            """);

        // Stopping short of 1.2 lets the last step end at the same time for each rate: frames of
        // 0.07 s get to about 1.12 or 1.19 and frames of 0.3 s to about 1.2, and the step below
        // makes up the rest.
        while (m_host.Host.Clock.Time < 1.12)
            m_host.Step(1, frameSeconds);
        m_host.Step(1, 1.2 - m_host.Host.Clock.Time);

        // Jump ends at 0.5 s with "land", and Turn starts right there: a at 0.5, 2 at 0.6, b at
        // 0.75, then the same again 0.25 s later. Where two rounds meet, the b of the old one
        // comes before the a of the new one. The next b would come at 1.25 s, after the end of the
        // test.
        Assert.Equal("off land a 2 b a 2 b a 2", string.Join(' ', receiver.Notes));
        // (1.2 - 0.5) / 0.25 = 2.8, so the whole part counts finished rounds. The blend of 0.1 s
        // does not delay the clock of the new state.
        Assert.Equal(2.8f, animator.GetState().NormalizedTime, 0.01f);
    }

    [Fact]
    public void Transitions_follow_parameters_and_use_up_their_triggers()
    {
        // Both layers get these same states and share the controller's parameters.
        const string Layer = """
            {
              "any": [{ "to": "Hit", "if": "hit" }],
              "states": {
                "Idle": { "next": [{ "to": "Open", "if": "level >= 2, !locked" }] },
                "Open": { "next": [{ "to": "Idle", "if": "level < 2" }] },
                "Hit": { "clip": { "length": 0.1 }, "next": [{ "to": "Idle", "exit": 1 }] }
              }
            }
            """;
        (Animator animator, _) = Build($$"""
            { "parameters": { "hit": "trigger", "level": "int 1", "locked": "bool true" }, "layers": [{{Layer}}, {{Layer}}] }
            """);
        string States(int frames = 1)
        {
            m_host.Step(frames, 0.02);
            return $"{AnimatorHash.NameOf(animator.GetState(0).Hash)} {AnimatorHash.NameOf(animator.GetState(1).Hash)}";
        }

        animator.SetInt(AnimatorHash.Of("level"), 2);
        // Level 2 would do, but locked is still true, and conditions separated by a comma must
        // hold together.
        Assert.Equal("Idle Idle", States());
        animator.SetBool(AnimatorHash.Of("locked"), false);
        Assert.Equal("Open Open", States());
        animator.SetTrigger(AnimatorHash.Of("hit"));
        // A trigger that is reset before the next step has no effect.
        animator.ResetTrigger(AnimatorHash.Of("hit"));
        Assert.Equal("Open Open", States());
        animator.SetTrigger(AnimatorHash.Of("hit"));
        // One trigger moves both layers, so it must not be used up until the second layer has seen
        // it too.
        Assert.Equal("Hit Hit", States());
        Assert.Equal("Hit Hit", States(3));
        // Hit lasts 0.1 s, or five frames of 0.02 s: three more frames left it running, these four
        // end it. Level is still 2, so Idle has led on to Open. If the trigger were still set,
        // "any" would have brought Hit back.
        Assert.Equal("Open Open", States(4));
        Assert.True(animator.HasParameter(AnimatorHash.Of("level"), AnimatorParameterType.Int));
        // A parameter has to match in type as well as in name.
        Assert.False(animator.HasParameter(AnimatorHash.Of("level"), AnimatorParameterType.Trigger));
        Assert.Equal(0.1f, animator.GetStateLength(AnimatorHash.Of("Hit"), 1));
        // The controller has layers 0 and 1; asking for layer 2 yields 0 rather than an exception.
        Assert.Equal(0f, animator.GetStateLength(AnimatorHash.Of("Hit"), 2));
    }

    [Fact]
    public void A_pose_holds_only_what_its_clip_animates()
    {
        (Animator animator, _) = Build("""
            {
              "layers": [{
                "states": {
                  "Rest": {},
                  "Wave": { "clip": { "tracks": {
                    "arm:rotation": [[0, 0, "Linear"], [1, 90]],
                    "arm/hand:alpha": [[0, 0.5]],
                    "arm/hand:active": [[0, false], [0.5, true]]
                  } } }
                }
              }]
            }
            """);
        Transform arm = animator.Transform.Find("arm")!;
        SceneObject hand = arm.Find("hand")!.SceneObject;

        animator.Play(AnimatorHash.Of("Wave"), normalizedTime: 0.4f);
        animator.Advance(0f);
        // The clip names no length, so its last key, at 1 s, sets it, and the place 0.4 gives 0.4
        // * 90 = 36 degrees.
        Assert.Equal(36f, arm.LocalEulerAngles.Z, 0.01f);
        Assert.Equal(0.5f, hand.GetComponent<SpriteRenderer>()!.Color.A);
        // A key without an ease holds its value up to the next key, so the hand stays inactive
        // until 0.5 s. The step of 0.2 s below gets to 0.6 s and switches it on.
        Assert.False(hand.ActiveSelf);
        animator.Advance(0.2f);
        Assert.True(hand.ActiveSelf);

        animator.Play(AnimatorHash.Of("Rest"));
        animator.Advance(0f);
        // Rest animates nothing, so what Wave had changed goes back to the values from before: 10
        // degrees, as Build set them, and full alpha.
        Assert.Equal(10f, arm.LocalEulerAngles.Z, 0.01f);
        Assert.Equal(1f, hand.GetComponent<SpriteRenderer>()!.Color.A);
        // With no clip on the arm any more, a value set from outside has to survive the following
        // frames.
        arm.LocalEulerAngles = new Vector3(0f, 0f, 77f);
        m_host.Step(3);
        Assert.Equal(77f, arm.LocalEulerAngles.Z, 0.01f);
    }

    [Fact]
    public void Blends_and_layers_mix_poses_the_short_way_round()
    {
        (Animator animator, _) = Build("""
            {
              "layers": [
                { "states": {
                  "Left": { "clip": { "tracks": { "arm:rotation": [[0, 350]], "arm:x": [[0, 10]] } } },
                  "Right": { "clip": { "tracks": { "arm:rotation": [[0, 20]] } } }
                } },
                { "weight": 0, "states": { "Up": { "clip": { "tracks": { "arm:rotation": [[0, 40]] } } } } }
              ]
            }
            """);
        Transform arm = animator.Transform.Find("arm")!;
        m_host.Step();
        // The second layer starts with weight 0, so its 40 degrees don't show yet.
        Assert.Equal(350f, arm.LocalEulerAngles.Z, 0.01f);

        animator.CrossFade(AnimatorHash.Of("Right"), seconds: 0.2f);
        animator.Advance(0.1f);
        // The short way from 350 to 20 degrees is 30 degrees across 0, and half of it leads to
        // 365, which is 5. A plain average would give 185.
        Assert.Equal(5f, arm.LocalEulerAngles.Z, 0.01f);
        // Right has no track for x, so x blends from 10 to its rest value 0 and is at 5 half way.
        Assert.Equal(5f, arm.LocalPosition.X, 0.01f);
        animator.Advance(0.1f);
        Assert.Equal(20f, arm.LocalEulerAngles.Z, 0.01f);
        Assert.Equal(0f, arm.LocalPosition.X, 0.01f);

        animator.SetLayerWeight(1, 0.5f);
        animator.Advance(0f);
        // Half way from the 20 degrees of the first layer to the 40 of the second.
        Assert.Equal(30f, arm.LocalEulerAngles.Z, 0.01f);
    }

    /// <summary>
    /// State and pose are governed separately: with both settings off, the state falls back to Rest
    /// while the arm keeps the scale 2 that Grow gave it.
    /// </summary>
    [Theory]
    [InlineData(false, false, "Rest", 2f)]
    [InlineData(true, false, "Grow", 2f)]
    [InlineData(true, true, "Grow", 1f)]
    public void An_inactive_object_keeps_or_loses_state_and_pose(bool keeps, bool restores, string state, float scale)
    {
        (Animator animator, _) = Build("""
            {
              "parameters": { "grow": "trigger" },
              "layers": [{
                "states": {
                  "Rest": { "next": [{ "to": "Grow", "if": "grow" }] },
                  "Grow": { "clip": { "tracks": { "arm:scale": [[0, 2]] } } }
                }
              }]
            }
            """);
        animator.KeepsStateWhenInactive = keeps;
        animator.RestoresPoseWhenInactive = restores;
        animator.SetTrigger(AnimatorHash.Of("grow"));
        m_host.Step();
        // Switching the component off and on loses no state, unlike deactivating its object
        // further down.
        animator.Enabled = false;
        animator.Enabled = true;
        Assert.Equal(AnimatorHash.Of("Grow"), animator.GetState().Hash);

        animator.SceneObject.SetActive(false);

        Assert.Equal(AnimatorHash.Of(state), animator.GetState().Hash);
        Assert.Equal(scale, animator.Transform.Find("arm")!.LocalScale.X);
        // Rebind returns to the first state and the original pose under whichever settings a case
        // uses.
        animator.Rebind();
        Assert.Equal(AnimatorHash.Of("Rest"), animator.GetState().Hash);
        Assert.Equal(1f, animator.Transform.Find("arm")!.LocalScale.X);
    }

    [Fact]
    public void An_event_that_puts_its_object_away_is_the_last_one()
    {
        (Animator animator, Receiver receiver) = Build("""
            { "layers": [{ "states": { "Blast": { "clip": {
              "tracks": { "arm:scale": [[0, 3]] }, "events": [[0.1, "Hide"], [0.2, "Note", "late"]]
            } } } }] }
            """);
        animator.KeepsStateWhenInactive = animator.RestoresPoseWhenInactive = true;
        // This one step covers both events. Hide comes first and deactivates the object, so "late"
        // must not follow, and the scale 3 of the clip must not be written over the pose that
        // deactivation has restored.
        m_host.Step(1, 0.3);
        Assert.False(receiver.SceneObject.ActiveSelf);
        Assert.Empty(receiver.Notes);
        Assert.Equal(1f, animator.Transform.Find("arm")!.LocalScale.X);
    }

    [Fact]
    public void Parameters_set_speed_start_and_place_in_a_clip()
    {
        (Animator animator, _) = Build("""
            {
              "parameters": { "pace": "float 1", "offset": "float 0.5", "lean": "float", "go": "trigger" },
              "layers": [
                { "states": {
                  "Wait": { "next": [{ "to": "Run", "if": "go" }] },
                  "Run": { "clip": { "length": 2, "loop": true }, "speed": "pace", "start": "offset" }
                } },
                { "states": { "Lean": { "time": "lean", "clip": { "tracks": { "arm:x": [[-1, -8, "Linear"], [1, 8]] } } } } }
              ]
            }
            """);
        animator.SetFloat(AnimatorHash.Of("pace"), 3f);
        animator.SetFloat(AnimatorHash.Of("lean"), 0.25f);
        animator.SetTrigger(AnimatorHash.Of("go"));
        animator.Advance(0.1f);
        // Run starts at 0.5, its "offset", and gets the whole step at triple speed: 0.1 * 3 / 2 =
        // 0.15 of its 2 s.
        Assert.Equal(0.65f, animator.GetState().NormalizedTime, 0.001f);
        // With "time" the place in the clip comes from the parameter and not from the clock.
        // Between -1 and 1 x runs from -8 to 8, so 0.25 gives 2.
        Assert.Equal(2f, animator.Transform.Find("arm")!.LocalPosition.X, 0.001f);
    }

    [Fact]
    public void Each_animator_calls_its_own_callbacks_as_it_enters_a_state()
    {
        const string Json = """
            { "parameters": { "act": "trigger" }, "layers": [{ "states": {
              "Idle": { "next": [{ "to": "Act", "if": "act" }] },
              "Act": { "clip": { "length": 0.1 }, "next": [{ "to": "Idle", "exit": 1 }] }
            } }] }
            """;
        Animator[] animators = [Build(Json).Animator, Build(Json).Animator];
        foreach (Animator animator in animators)
            animator.AddCallback("Idle", new IdleCallback());
        m_host.Step();
        animators[0].SetTrigger(AnimatorHash.Of("act"));
        m_host.Step(10, 0.02);

        List<IdleCallback> callbacks = [];
        animators[0].GetCallbacks(callbacks);
        animators[1].GetCallbacks(callbacks);
        // The first animator enters Idle at the start and once more after Act, whose 0.1 s are
        // over within the ten frames; the second enters it only at the start. GetCallbacks adds to
        // the list without clearing it, so both results are there.
        Assert.Equal([2, 1], callbacks.Select(c => c.Entries));
        // A callback for a state that the controller doesn't have is refused when it is added.
        Assert.Throws<ArgumentException>(() => animators[0].AddCallback("Sleep", new IdleCallback()));
    }

    [Fact]
    public void A_clip_whose_call_nothing_receives_is_reported_before_it_plays()
    {
        // Receiver has no method OnBlast, and no transition leads from Wait to Blast, so the error
        // can't come from playing the clip.
        Build("""{ "layers": [{ "states": { "Wait": {}, "Blast": { "clip": { "events": [[1, "OnBlast"]] } } } }] }""");
        m_host.Step();
        Assert.Contains("OnBlast", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Stepping_allocates_nothing()
    {
        (Animator animator, Receiver receiver) = Build("""
            {
              "parameters": { "flip": "trigger" },
              "layers": [{
                "any": [{ "to": "A", "if": "flip", "blend": 0.1 }],
                "states": {
                  "A": { "clip": { "loop": true, "events": [[0.1, "Count", 1]], "tracks": { "arm:rotation": [[0, 0], [1, 90]], "arm/hand:color": [[0, "#ff0000"], [0.5, "#00ff00"]] } } }
                }
              }]
            }
            """);
        // Noting the events would build strings and grow a list, and those allocations would be
        // counted as the animator's.
        receiver.IsSilent = true;
        int flip = AnimatorHash.Of("flip");
        // The first run is not measured, so that what is allocated just once, on first use,
        // doesn't count.
        Run();
        Assert.Equal(0, Allocation.Of(Run));

        void Run()
        {
            // Triggers every 30 steps and a rebind every 50 bring transitions, blends and resets
            // into the measurement along with plain playing.
            for (int i = 0; i < 200; i++)
            {
                if (i % 30 == 0)
                    animator.SetTrigger(flip);
                animator.Advance(0.02f);
                if (i % 50 == 0)
                    animator.Rebind();
            }
        }
    }

    [Fact]
    public void A_timeline_plays_once_and_gives_the_pose_back_when_stopped()
    {
        (Animator animator, Receiver receiver) = Build("""{ "layers": [] }""");
        Transform arm = animator.Transform.Find("arm")!;
        // The events are given out of order, 0.3 s before 0.1 s, but have to be called in order of
        // time. The first key, 1, differs from the arm's own y of 0, so the start of the timeline
        // can be seen.
        TimelinePlayer timeline = animator.SceneObject.AddComponent<TimelinePlayer>(t => t.Clip = new AnimationClip(
            "flight",
            0.3f,
            isLooping: false,
            [new ClipTrack("arm", "y", new ClipKey(0f, new AnimatedValue(1f), KeyEase.Linear), new ClipKey(0.3f, new AnimatedValue(4f), default))],
            [new ClipEvent(0.3f, "Note", "there"), new ClipEvent(0.1f, "Count", 5)]));

        timeline.Play();
        // Play applies the first key at once, without waiting for a frame.
        Assert.Equal(1f, arm.LocalPosition.Y);
        m_host.Step(2, 0.1);
        // After 0.2 of 0.3 s, y has gone from 1 to 1 + 3 * 2 / 3 = 3.
        Assert.Equal(3f, arm.LocalPosition.Y, 0.001f);
        Assert.True(timeline.IsPlaying);
        m_host.Step(3, 0.1);
        Assert.False(timeline.IsPlaying);
        // Reaching the end keeps the last pose; it takes Stop to bring back the y from before
        // Play.
        Assert.Equal(4f, arm.LocalPosition.Y);
        Assert.Equal("5 there", string.Join(' ', receiver.Notes));
        timeline.Stop();
        Assert.Equal(0f, arm.LocalPosition.Y);
    }

    [Theory]
    [InlineData("""{ "layers": [{ "states": { "A": { "clp": "x" } } }] }""", "layers[0].states.A.clp: There is no such field")]
    [InlineData("""{ "layers": [{ "states": { "A": { "clip": "gone" } } }] }""", "layers[0].states.A.clip: There is no asset \"gone\"")]
    [InlineData("""{ "layers": [{ "states": { "A": { "next": [{ "to": "B", "exit": 1 }] } } }] }""", "layers[0].states.A.next[0]: Expected \"to\"")]
    [InlineData("""{ "layers": [{ "states": { "A": { "next": [{ "to": "A" }] } } }] }""", "needs \"if\" or \"exit\"")]
    [InlineData("""{ "layers": [{ "states": { "A": { "next": [{ "to": "A", "if": "tap" }] } } }] }""", "A.next[0].if: There is no parameter \"tap\"")]
    [InlineData("""{ "parameters": { "a": "intt" } }""", "parameters.a: Expected int")]
    [InlineData("""{ "layers": [{ "states": { "A": { "clip": { "tracks": { "arm:rotatoin": [[0, 1]] } } } } }] }""", "tracks.arm:rotatoin: Nothing has")]
    [InlineData("""{ "layers": [{ "states": { "A": { "clip": { "tracks": { "x": [[0, 1], [0, 2]] } } } } }] }""", "tracks.x[1]: Keys must")]
    [InlineData("""{ "layers": [{ "states": { "A": { "clip": { "tracks": { "x": [[0, "red"]] } } } } }] }""", "tracks.x[0][1]: The property")]
    [InlineData("""{ "layers": [{ "states": { "A": { "clip": { "tracks": { "x": [[0, 1, "Bouncy"]] } } } } }] }""", "x[0][2]: There is no such ease")]
    [InlineData("""{ "layers": [{ "states": { "A": { "clip": { "length": 1, "events": [[2, "OnEnd"]] } } } }] }""", "clip.length: The clip can't end before 2 s")]
    [InlineData("""{ "layers": [}""", "'}'")]
    public void A_fault_in_a_file_names_line_and_field(string json, string message)
    {
        DesignerDataException fault = Assert.Throws<DesignerDataException>(() => Read("\n" + json));
        Assert.StartsWith("test.json(2): ", fault.Message);
        Assert.Contains(message, fault.Message);
    }

    private AnimatorController Read(string json)
    {
        using JsonSource source = new("test.json", Encoding.UTF8.GetBytes(json));
        // The assets are needed to look up clips given by name, which is how the case with "gone"
        // finds its fault.
        return new AnimatorReader(source, m_host.Host.Assets).Read("test");
    }

    private (Animator Animator, Receiver Receiver) Build(string json)
    {
        AnimatorController controller = Read(json);
        SceneObject root = new("puppet");
        SceneObject arm = new("arm", root.Transform);
        // A rest angle other than 0 lets a test tell a restored pose from one that was merely
        // cleared.
        arm.Transform.LocalRotation = Rotations.FromDegrees(10f);
        new SceneObject("hand", arm.Transform).AddComponent<SpriteRenderer>();
        Receiver receiver = root.AddComponent<Receiver>();
        return (root.AddComponent<Animator>(a => a.Controller = controller), receiver);
    }

    private sealed class Receiver : Component
    {
        public List<string> Notes { get; } = [];

        public bool IsSilent { get; set; }

        [DesignerCallable]
        public void Note(string text) => Notes.Add(text);

        [DesignerCallable]
        public void Hide() => SceneObject.SetActive(false);

        [DesignerCallable]
        public void Count(int number)
        {
            if (!IsSilent)
                Notes.Add($"{number}");
        }
    }

    private sealed class IdleCallback : StateCallback
    {
        public int Entries { get; private set; }

        protected internal override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Entries++;
    }
}

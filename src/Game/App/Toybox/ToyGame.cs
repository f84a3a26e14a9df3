/*
 * Runs rounds on the toy board. BeginRound sets up the moves, goals and tools; from then on the
 * board's Touched event spends moves and its Popped event sends items flying to goals. A round
 * ends in EndRound, either when the last move is spent or when the arriving item finds all goals
 * done. EndRound sets m_isOver, waits, shuffles the board and calls BeginRound, which clears the
 * flag again.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>
/// A round on the toy board: collect what the plates ask for before the moves run out. Then the next one begins.
/// </summary>
internal sealed partial class ToyGame : Component
{
    private const int MovesPerRound = 23;
    private const int GoalCount = 6;

    private readonly BurstPool m_effects = new(GameLayers.MainCanvas);
    private ToyBoard m_board = null!;
    private TownView m_town = null!;
    private AudioSource m_sounds = null!;
    private AudioSource m_music = null!;
    private int m_moves;
    private bool m_isOver;

    public static void Add(ToyBoard board, TownView town) =>
        new SceneObject("Game").AddComponent<ToyGame>(g => (g.m_board, g.m_town) = (board, town));

    protected override void OnCreated()
    {
        m_sounds = SceneObject.AddComponent<AudioSource>();
        m_music = SceneObject.AddComponent<AudioSource>(m => (m.Loop, m.Volume) = (true, 0.35f));
        BuildLayout();
        m_board.Touched += SpendMove;
        m_board.Popped += Collect;
        // Comes last because it already writes to the move display, the goals and the tools.
        BeginRound();
    }

    protected override void OnStart() =>
        EngineHost.Current.Assets.LoadLater<AudioClip>("music/board").Completed += request =>
        {
            m_music.Clip = request.Result;
            m_music.Play();
        };

    private void BeginRound()
    {
        m_isOver = false;
        ShowMoves(MovesPerRound);
        // A copy is shuffled, so the board's own kinds keep their order. There must be at least as
        // many kinds as goals, or the loop below runs past the end.
        ToyItemKind[] kinds = [.. m_board.Kinds];
        Random.Shared.Shuffle(kinds);
        for (int i = 0; i < m_goals.Length; i++)
            m_goals[i].Begin(kinds[i], GoalCount);
        foreach (ToyTool tool in m_tools)
            tool.Refill();
    }

    private void SpendMove()
    {
        if (m_isOver)
            return;
        // The test below relies on this call having stored the new number in m_moves.
        ShowMoves(m_moves - 1);
        if (m_moves == 0)
            EndRound("board/out_of_moves", 1.2f);
    }

    private void Collect(ToyItemKind kind, Vector3 place)
    {
        // Array.Find stops at the first goal whose TryClaim succeeds, so one item goes to one goal
        // at most.
        if (!m_isOver && Array.Find(m_goals, g => g.TryClaim(kind)) is { } goal)
            ItemFlight.Start(place, goal, () => Welcome(goal));
    }

    private void Welcome(GoalPlate goal)
    {
        Play("board/goal_collected");
        m_effects.Play(Effect("sparkle"), goal.Icon.Transform.Position);
        // An item that lands after the end still gets its sound and sparkle, but can't win the
        // round.
        if (m_isOver || !Array.TrueForAll(m_goals, g => g.IsDone))
            return;
        m_effects.Play(Effect("confetti"), m_board.Transform.ToWorldPoint(new Vector3(1f, 0f, 0f)));
        m_effects.Play(Effect("confetti"), m_board.Transform.ToWorldPoint(new Vector3(ToyBoard.Size - 2f, 0f, 0f)));
        EndRound("board/win", 2.5f);
    }

    private void EndRound(string sound, float pauseSeconds)
    {
        m_isOver = true;
        Play(sound);
        StartRoutine(GoOn());

        IEnumerator GoOn()
        {
            yield return new WaitSeconds(pauseSeconds);
            // m_isOver is still set here, so moves and pops don't count until BeginRound.
            m_board.Shuffle();
            BeginRound();
        }
    }

    private void Play(string sound) => m_sounds.PlayOneShot(EngineHost.Current.Assets.Get<AudioClip>(sound));

    private static ParticleEffect Effect(string name) => EngineHost.Current.Assets.Get<ParticleEffect>("effects/" + name);
}

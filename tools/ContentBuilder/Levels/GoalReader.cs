using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Reads a level's goals: "goal 12 blue", or "goal all crate_1" for as many as there are. Obstacles on the board are goals without
/// a line too, unless "nogoal crate_1" says otherwise.
/// </summary>
internal sealed class GoalReader(LevelDraft draft)
{
    public void Read()
    {
        LevelContent content = new(draft.Level, draft.Items);
        draft.Level.Goals = [];
        foreach (LevelLine line in draft.Text.All("goal"))
        {
            CatalogItem item = draft.Items.Find(line, 1);
            int supply = line[0] == "all" ? GoalCheck.CountSupply(content, draft.Items.GetGoalChain(item)) : GoalCheck.Endless;
            Add(line, item, supply == GoalCheck.Endless ? line.ReadCount(0) : Math.Max(1, supply));
        }

        foreach (LevelLine line in draft.Text.All("nogoal"))
            Add(line, draft.Items.Find(line, 0), 0);
    }

    private void Add(LevelLine line, CatalogItem item, int count)
    {
        ChainId chain = draft.Items.GetGoalChain(item);
        if (draft.Level.Goals!.Exists(goal => goal.ChainId == chain))
            throw line.Fault($"There is another goal of \"{item.Name}\" before.");
        draft.Level.Goals.Add(draft.Note(new LevelGoalV2(chain, count, GoalFlags.Animated), line));
    }
}

/*
 * Runs the distance jobs on a picture of four pixels in one row, with the edge between the second
 * and the third, and checks that two ways to the field agree.
 */
using System.Numerics;
using Tallbrook.ContentBuilder.Sdf;

namespace Tallbrook.ContentBuilder.Tests;

public sealed class DistanceJobTests
{
    [Fact]
    public void Both_slow_ways_find_the_same_field_of_a_straight_edge()
    {
        float[] alphas = [0f, 0f, 1f, 1f];
        float[] signed = Run(result => new SDF_StepJob(alphas, result, 0.5f));
        float[] brute = Run(result => new SDF_BruteJob(signed, 4, 1, 1f, result));
        float[] fromEdges = Run(result => new SDF_SDFFromSobelJob([.. alphas.Select(a => new Vector3(1.5f, 0f, a))], 4, 1, 1f, result));
        new SDF_NormalizeJob(brute).Execute();
        new SDF_NormalizeJob(fromEdges).Execute();
        // The normalized values are 0, 1/3, 2/3 and 1; times 3 they show an even rise across the
        // edge.
        Assert.Equal([0f, 1f, 2f, 3f], brute.Select(value => MathF.Round(value * 3f, 3)));
        Assert.All(Run(result => new SDF_SubtractJob(brute, fromEdges, result)), difference => Assert.Equal(0f, difference, 4));

        List<SubpixelEdge> edges = [];
        new SDF_BorderGenJob(signed, 4, 1, edges).Execute();
        // The edges start at the two pixels on either side of the step.
        Assert.Equal([1f, 2f], edges.Select(edge => edge.Point1.X));
    }

    private static float[] Run(Func<float[], IPixelJob> make)
    {
        // Four is the length of the inputs. Execute gets each index once, from several threads and
        // in no fixed order, so a job can't rely on its neighbours' results.
        float[] result = new float[4];
        Parallel.For(0, result.Length, make(result).Execute);
        return result;
    }
}

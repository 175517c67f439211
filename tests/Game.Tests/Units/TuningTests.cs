/*
 * Checks how named values from a TunableHandle reach fields and methods, and how a collection
 * makes tuned copies of shared assets. MakeHandle supplies the values, ListOf builds the lists,
 * and Process records what it receives.
 */
namespace Ironvale.Game.Tests;

/// <summary>Card tuning values reach the behaviours that use them.</summary>
public class TuningTests : GameTest
{
    /// <summary>
    /// Shared by the tests, which only read from it after MakeHandle has merged the values.
    /// </summary>
    private static readonly TunableHandle s_Handle = MakeHandle();

    [Fact]
    public void FieldsAndMethodsTakeWhatFitsThem()
    {
        var process = new Process();
        s_Handle.Tune(process);
        // Count goes to t_Count and Summon to the method TuneSummon. t_Flag starts as true and is
        // expected to be true still after the value F.
        Assert.Equal(
            (4, 2.5f, MovementElement.Sea, true, "Troop_Bosun"), (process.t_Count, process.t_Radius, process.t_Ground, process.t_Flag, process.Summoned));
    }

    [Fact]
    public void EachUnitRunsItsOwnCopyOfWhatApplies()
    {
        var shared = new Process { t_Count = 1 };
        var own = new SOTunableCollection<TunableList<Process>, Process>();
        AuthoredType.Of(own.GetType()).Find("m_LocalLists")!.Set(own, new List<TunableList<Process>> { ListOf(shared, shared), ListOf(new Never(), shared) });

        own.Instantiate(s_Handle);
        own.Instantiate(s_Handle);
        // Only the first list applies, as Never rejects the second, and a second Instantiate adds
        // no further copies. The copies take the tuned 4 while the shared asset keeps its 1.
        Assert.Equal(2, own.Count);
        Assert.All([own[0]!, own[1]!], copy => Assert.Equal((4, shared), (copy.t_Count, copy.Shared)));
        Assert.Equal(1, shared.t_Count);
        // References counts what the lists hold, whether or not their requirement is met: two and
        // one.
        Assert.Equal(3, own.References.Count());
    }

    private static TunableList<Process> ListOf(params DataAsset[] parts)
    {
        var list = new TunableList<Process>();
        AuthoredType type = AuthoredType.Of(list.GetType());
        // Sorts the parts by type, so a requirement may stand among the processes in the call.
        // Only the first requirement is used.
        type.Find("m_References")!.Set(list, parts.OfType<Process>().ToList());
        if (parts.OfType<ProcessRequirement>().FirstOrDefault() is { } requirement)
            type.Find("m_Requirement")!.Set(list, requirement);
        return list;
    }

    private static TunableHandle MakeHandle()
    {
        TunableHandle handle = TunableHandle.Create(new DesignTables(new NoData(), static _ => { }), new SpellData());
        handle.Merge(new Rules.Tuning
        {
            ["Count"] = TunableValue.Parse("4"),
            ["Radius"] = TunableValue.Parse("2.5"),
            ["Ground"] = TunableValue.Parse("Sea"),
            ["Flag"] = TunableValue.Parse("F"),
            ["Summon"] = TunableValue.Parse("Troop_Bosun"),
        });
        return handle;
    }

    private sealed class NoData : ISheetSource
    {
        public byte[]? Read(string sheetName) => null;
    }

    private sealed class Never : ProcessRequirement
    {
        public override bool Evaluate(TunableHandle handle) => false;
    }

    private sealed class Process : DataAsset, ITunedCopy
    {
        public int t_Count;
        public float t_Radius;
        public MovementElement t_Ground;
        public bool t_Flag = true;

        [RunTime] public string Summoned = "";
        [RunTime] public DataAsset? Shared;

        public void TuneSummon(string name) => Summoned = name;

        /// <summary>
        /// Keeps the asset from which the copy was made, so that the test can compare it with the
        /// shared one.
        /// </summary>
        public void OnInstantiate(DataAsset shared, TunableHandle handle) => Shared = shared;
    }
}

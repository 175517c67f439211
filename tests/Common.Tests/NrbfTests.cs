/*
 * Checks that Nrbf.Read restores what Nrbf.Write produced, for rows, lists, maps and a class
 * wrapping a map, and that it refuses data of a different type. The nested types exist only as
 * samples for these tests.
 */
namespace Ironvale.Common.Tests;

public class NrbfTests
{
    public enum Mood
    {
        Calm,
        Cross,
    }

    public class Person
    {
        public string Name = "";
        public int Age;
    }

    /// <summary>
    /// Combines inherited fields with numbers, enums, arrays, a list and a string that may be null,
    /// so one row exercises them together.
    /// </summary>
    public class Sailor : Person
    {
        public long Wages;
        public float Height;
        public bool Ashore;
        public Mood Mood;
        public Mood[] Week = [];
        public int[] Knots = [];
        public string[] Songs = [];
        public List<int> Ports = [];
        public string? Boat;
    }

    public class Catalogue
    {
        public Dictionary<string, string> m_Catalogue = [];
    }

    [Fact]
    public void Rows_round_trip_with_all_their_fields()
    {
        // Strings repeat on purpose, within a row (Ann, Heave) and across rows (Heave is also a
        // later name), so repeats must resolve to the right text. The wages exceed the range of an
        // int.
        var ann = new Sailor
        {
            Name = "Ann",
            Age = 41,
            Wages = 5_000_000_000,
            Height = 1.7f,
            Ashore = true,
            Mood = Mood.Cross,
            Week = [Mood.Calm, Mood.Cross],
            Knots = [3, 1, 2],
            Songs = ["Heave", "Heave", "Ho"],
            Ports = [7, 8],
            Boat = "Ann",
        };

        List<Sailor> read = Nrbf.Read<List<Sailor>>(Nrbf.Write(new List<Sailor> { ann, new() { Name = "Bo" }, new() { Name = "Heave" } }));

        // The strict flag makes the comparison fail on surplus members or elements too.
        Assert.Equivalent(ann, read[0], true);
        Assert.Equal(["Ann", "Bo", "Heave"], read.Select(sailor => sailor.Name));
        // An unset string must come back as null, and an empty list as empty.
        Assert.Null(read[1].Boat);
        Assert.Empty(read[2].Ports);
    }

    [Fact]
    public void Lists_and_maps_of_strings_round_trip()
    {
        Assert.Equal(["b", "a", "b"], Nrbf.Read<List<string>>(Nrbf.Write(new List<string> { "b", "a", "b" })));

        var sizes = new Dictionary<string, ulong> { ["bin"] = ulong.MaxValue, ["level/reef"] = 0 };
        Assert.Equal(sizes, Nrbf.Read<Dictionary<string, ulong>>(Nrbf.Write(sizes)));

        var catalogue = new Catalogue { m_Catalogue = { ["Troop_Bosun_Image01"] = "sprites/cards" } };
        // Compares the maps inside, since Catalogue defines no equality of its own.
        Assert.Equal(catalogue.m_Catalogue, Nrbf.Read<Catalogue>(Nrbf.Write(catalogue)).m_Catalogue);
    }

    [Fact]
    public void Records_of_another_type_are_rejected()
    {
        byte[] people = Nrbf.Write(new List<Person> { new() });

        // A list of the base class does not pass as a list of the derived one, nor does a list
        // pass as its single element.
        Assert.Throws<InvalidDataException>(() => Nrbf.Read<List<Sailor>>(people));
        Assert.Throws<InvalidDataException>(() => Nrbf.Read<Person>(people));
    }
}

/*
 * Checks preferences, files and secrets in a data folder, and which addresses may be opened.
 * Restart disposes the host and starts a new one, by default on the same folder, so what is read
 * afterwards comes from the disk and not from memory. Disposing also writes preferences that are
 * still unsaved, which is why some tests never call Save.
 */
namespace Ironvale.Engine.Tests;

public sealed class StorageTests : EngineTest
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory().FullName;

    public StorageTests() => Restart();

    [Fact]
    public void Preferences_round_trip_with_their_types()
    {
        Prefs.SetInt("i", 3);
        Prefs.SetFloat("f", 2);
        Prefs.SetText("t", "2");
        Restart();
        Assert.Equal((3, 2f, "2", 5), (Prefs.GetInt("i"), Prefs.GetFloat("f"), Prefs.GetText("t"), Prefs.GetInt("none", 5)));
        // The text \"2\" isn't converted to a number: a value of another type counts as missing
        // and gives the default.
        Assert.Equal(7, Prefs.GetInt("t", 7));
    }

    [Fact]
    public void Damaged_preferences_are_set_aside()
    {
        // The JSON lacks its closing brace. No preference has been set in this test, so the host
        // leaves the text alone as it shuts down, and the next one finds it.
        Files.WriteText("preferences.json", "{ \"i\": 3");
        Restart();
        Assert.Equal(0, Prefs.GetInt("i"));
        Assert.Equal("{ \"i\": 3", Files.ReadText("preferences.json.damaged"));
    }

    [Fact]
    public void Preferences_that_could_not_be_written_are_written_later()
    {
        string file = Files.Resolve("preferences.json");
        // A directory with the name of the file makes Save fail. The value must stay marked as
        // unsaved, so that the shutdown in Restart writes it once the directory is gone.
        Directory.CreateDirectory(file);
        Prefs.SetInt("i", 3);
        Prefs.Save();
        Directory.Delete(file);
        Restart();
        Assert.Equal(3, Prefs.GetInt("i"));
    }

    [Fact]
    public void A_folder_may_be_given_with_a_slash_at_its_end()
    {
        Restart(m_Folder + Path.DirectorySeparatorChar);
        Assert.True(Files.WriteText("a", "b"));
    }

    /// <summary>
    /// The paths climb out directly, climb out after entering a folder, and start at the root. Each
    /// is refused with a result, not an exception.
    /// </summary>
    [Theory]
    [InlineData("../outside")]
    [InlineData("a/../../outside")]
    [InlineData("/etc/outside")]
    public void Paths_cannot_escape_the_folder(string path)
    {
        Assert.False(Files.WriteText(path, ""));
        Assert.Null(Files.Read(path));
    }

    [Fact]
    public void Secrets_are_readable_here_and_nowhere_in_plain_text()
    {
        Assert.True(Secrets.Set("word", "open sesame"));
        Assert.Equal("open sesame", Secrets.Get("word"));
        Assert.Null(Secrets.Get("other"));
        // The whole folder is searched, so the text must not turn up in any other file there
        // either.
        Assert.DoesNotContain(
            Directory.GetFiles(Files.Folder, "*", SearchOption.AllDirectories), file => File.ReadAllText(file).Contains("sesame"));
    }

    [Fact]
    public void Corrupt_secrets_are_lost_but_new_ones_can_be_stored()
    {
        Secrets.Set("word", "open sesame");
        // This empties whatever Secrets keeps in the folder. Reading must then give null instead
        // of failing, and storing must start afresh.
        foreach (string file in Directory.GetFiles(Files.Folder, "*", SearchOption.AllDirectories))
            File.WriteAllText(file, "");
        Assert.Null(Secrets.Get("word"));
        Assert.True(Secrets.Set("word", "sesame"));
        Assert.Equal("sesame", Secrets.Get("word"));
    }

    /// <summary>
    /// The scheme decides: web and mail addresses are opened, while local files, scripts and bare
    /// paths are refused.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a", true)]
    [InlineData("mailto:a@example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("/usr/bin/true", false)]
    public void Only_safe_URLs_are_opened(string address, bool opens) => Assert.Equal(opens, App.OpenUrl(address));

    private void Restart(string? folder = null)
    {
        Host.Dispose();
        Host.Start(new HostOptions { Headless = true, DataFolder = folder ?? m_Folder });
    }
}

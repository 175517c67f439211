using System.CommandLine;
using System.Net;
using Ironvale.Server;

var data = new Option<string>("--data")
{
    Description = "Folder of the world and its logs",
    DefaultValueFactory = _ => Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Ironvale", "server"),
};
var sheets = new Option<string>("--sheets") { Description = "Folder of the design sheets", Required = true };
var content = new Option<string?>("--content") { Description = "Folder of the built content, served to the players" };
var version = new Option<int>("--content-version") { Description = "Version of the content", DefaultValueFactory = _ => 1 };
var address = new Option<string>("--address") { Description = "Address to listen on; beyond this computer a key is needed", DefaultValueFactory = _ => "127.0.0.1" };
var port = new Option<int>("--port") { Description = "Port to listen on; 0 takes a free one", DefaultValueFactory = _ => 8080 };
var key = new Option<string?>("--key") { Description = "Key text shared with the games, 16 characters or more; turns encryption on" };
var settings = new Option<string?>("--settings") { Description = "JSON file with values that replace those of the built-in settings" };
var maintenance = new Option<bool>("--maintenance") { Description = "Tell players to come back later" };
var developer = new Option<bool>("--dev") { Description = "Open the developer paths and the clock; on this computer only" };

var command = new RootCommand("The game server of Ironvale.") { data, sheets, content, version, address, port, key, settings, maintenance, developer };
command.SetAction(arguments =>
{
    try
    {
        using GameServer server = GameServer.Start(new ServerOptions
        {
            DataFolder = arguments.GetRequiredValue(data),
            Sheets = new SheetFolder(arguments.GetRequiredValue(sheets)),
            ContentFolder = arguments.GetValue(content),
            ContentVersion = arguments.GetValue(version),
            Address = IPAddress.Parse(arguments.GetRequiredValue(address)),
            Port = arguments.GetValue(port),
            Key = arguments.GetValue(key),
            SettingsFile = arguments.GetValue(settings),
            Maintenance = arguments.GetValue(maintenance),
            Developer = arguments.GetValue(developer),
            Console = Console.Out,
        });
        Console.WriteLine($"Ironvale listens on {server.Address}");
        server.WaitForEnd();
        return 0;
    }
    catch (Exception e) when (e is ArgumentException or InvalidOperationException or FormatException or IOException)
    {
        Console.Error.WriteLine(e.Message);
        return 1;
    }
});
return command.Parse(args).Invoke();

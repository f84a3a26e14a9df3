/*
 * Tests the admin console by pointer and keyboard, and the image loader and the name table filler
 * over real HTTP. Serve supplies the HTTP side: a small loopback server that passes the path of
 * each request to a function given by the test and sends back the bytes it returns. The default
 * proxy belongs to the whole process, so the constructor replaces it for the length of a test and
 * Dispose puts the earlier one back.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Social;

public sealed class SocialToolsTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the proxy as it was
    /// before the replacement.
    /// </summary>
    private readonly IWebProxy m_proxy = HttpClient.DefaultProxy;
    private readonly CloudGame m_game = new CloudGame().SignedIn();

    /// <summary>Nobody answers there, so whatever is asked of this machine must not go that way.</summary>
    public SocialToolsTests() => HttpClient.DefaultProxy = new WebProxy("127.0.0.1", 9);

    public void Dispose()
    {
        HttpClient.DefaultProxy = m_proxy;
        m_game.Dispose();
    }

    [Fact]
    public void In_admin_mode_the_console_joins_a_team_chats_and_leaves()
    {
        Camera camera = ViewCamera.Add(9f);
        camera.SceneObject.AddComponent<CameraTag>();
        SocialAPITester console = SocialAPITester.Add(null);
        m_game.Pass(0.2);
        Assert.Empty(Texts());

        Config.Set("AdminModeEnabled", true);
        Click("Social", "Teams", "Join Team", "Join");
        Assert.Contains(Texts(), text => text.Text == "member_joined");
        // SkipWhile leaves the label itself at index 0, so index 1 is the text that follows it in
        // the hierarchy, which is pressed to receive the typing.
        Press(Texts().SkipWhile(text => text.Text != "Send Message:").ElementAt(1));
        m_game.Host.Input.TypeText("<b>Hello");
        Click("Send");
        // What a player types must appear literally, with the tag as plain characters and not as
        // markup.
        Assert.False(Assert.Single(Texts(), text => text.Text == "<b>Hello").Layout.IsRich);
        Click("Leave Team");
        Assert.Null(m_game.Await(Teams.GetSelfTeamAsync())!.Team);

        List<UiText> Texts()
        {
            List<UiText> texts = [];
            console.SceneObject.GetComponentsInChildren(texts);
            return texts;
        }

        void Click(params string[] captions)
        {
            // The console gets time to show its first caption. Later captions rely on the pause at
            // the end of Press, and the texts are collected anew for each one because a press can
            // change them.
            m_game.Pass(0.2);
            foreach (string caption in captions)
                Press(Texts().First(text => text.Text == caption));
        }

        void Press(UiText text)
        {
            Vector2 pixel = camera.WorldToPixel(text.Transform.ToWorldPoint(new Vector3(text.RectTransform.Rect.Center, 0f)));
            m_game.Host.Input.PressPointer(pixel);
            m_game.Host.Input.ReleasePointer(pixel);
            m_game.Pass(0.8);
        }
    }

    [Fact]
    public void Pictures_come_from_the_web_alone_and_within_limits()
    {
        string file = Path.Combine(m_game.Folder, "picture.png");
        using TcpListener server = Serve(path =>
        {
            int width = path == "/wide" ? 2049 : 2;
            // Two rows of four-byte pixels take width * 8 bytes: 16 for a width of 2, 16392 for
            // 2049. Only the first byte is 255, which the test reads back as Pixels[0].
            PngFile.Write(file, width, 2, [255, .. new byte[(width * 8) - 1]]);
            return path switch
            {
                "/rubbish" => [1, 2, 3],
                "/cut" => [0xFF, 0xD8, 0xFF, 0xE1, 0xFF, 0xFF, 0, 0],
                _ => File.ReadAllBytes(file),
            };
        });
        string host = $"http://{server.LocalEndpoint}";
        ImageLoader loader = new();
        Texture picture = m_game.Await(loader.LoadImageAsync($"{host}/small"))!;
        Assert.Equal((2, 2, 255), (picture.Width, picture.Height, (int)picture.Pixels[0]));

        Assert.Null(m_game.Await(loader.LoadImageAsync($"{host}/cut")));
        Assert.Single(m_game.TakeErrors());
        // The file is rewritten on every request, so after the rubbish request it again holds a
        // valid picture 2 pixels wide. The file URL can therefore be refused only for its scheme,
        // not for its content.
        foreach (string url in new[] { $"{host}/wide", $"{host}/rubbish", $"file://{file}" })
        {
            Assert.Null(loader.LoadImage(url));
            Assert.Equal($"Failed to load image from {url}", Assert.Single(m_game.TakeErrors()).Message);
        }
    }

    [Fact]
    public void The_table_of_names_is_filled_with_names_that_differ()
    {
        // Two rows use up four answers: "ann" is stored, the empty name and the second "ann" are
        // passed over, and "Ann" is stored because case counts as a difference.
        Queue<string> names = new(["ann", "", "ann", "Ann"]);
        using TcpListener server = Serve(_ => Encoding.UTF8.GetBytes($$$"""{"results":[{"login":{"username":"{{{names.Dequeue()}}}"}}]}"""));
        Config.Set(TableControllerHelper.UserHostKey, $"http://{server.LocalEndpoint}");
        m_game.Await(TableControllerHelper.FillUserNamesTableRandomly(2));

        UserNameData?[] stored = m_game.Await(m_game.Await(new UserNamesTableController().GetAll().ToPromise())!.ToArrayAsync<UserNameData>(1));
        Assert.Equal(["0 ann", "1 Ann"], stored.Select(record => $"{record!.Id} {record.UserName}"));
        m_game.TakeErrors();
    }

    private static TcpListener Serve(Func<string, byte[]> answer)
    {
        // Port 0 lets the system pick a free port, which LocalEndpoint reports once the listener
        // has started.
        TcpListener server = new(IPAddress.Loopback, 0);
        server.Start();
        // Connections are served one at a time, so the answer functions can use a queue or a file
        // without locking. The loop ends when the caller disposes the listener and the pending
        // accept throws.
        _ = Task.Run(async () =>
        {
            while (true)
            {
                using TcpClient client = await server.AcceptTcpClientAsync();
                StreamReader request = new(client.GetStream());
                // The request line reads like "GET /small HTTP/1.1", so the second part is the
                // path.
                byte[] body = answer(request.ReadLine()!.Split(' ')[1]);
                // The headers are read and dropped up to the blank line that ends them.
                while (request.ReadLine() is { Length: > 0 })
                {
                }

                client.GetStream().Write([.. Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: {body.Length}\r\n\r\n"), .. body]);
            }
        });
        return server;
    }
}

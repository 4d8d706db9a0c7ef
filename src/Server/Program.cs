Console.WriteLine("Zelk server");
